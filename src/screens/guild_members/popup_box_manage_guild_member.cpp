#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/popup_box_base.h"
#include "net/game_server/guild.h"
#include "net/game_server/guild_members.h"
#include "net/protocol/game/guild.h"
#include "net/session/request_guard.h"

// The people of the player's guild: members, applicants, an invitation to others, and the way out.
class PopupBoxManageGuildMember : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<Toggle> memberToggle, signUpToggle, inviteToggle, leaveToggle;
    Link<SceneObject> memberObj, signUpObj, inviteObj, leaveObj;
    FIELDS_OF(PopupBoxBase, closeBtn, memberToggle, signUpToggle, inviteToggle, leaveToggle, memberObj, signUpObj, inviteObj,
              leaveObj)

    Reactive<std::int32_t> state; // the place of the open tab

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        const std::array toggles{memberToggle, signUpToggle, inviteToggle, leaveToggle};
        const std::array panels{memberObj, signUpObj, inviteObj, leaveObj};
        for (std::int32_t i = 0; i < std::ssize(toggles); ++i)
            toggles[i]->OnSwitchedOn().Subscribe(this, [this, i] { state.Set(i); });
        state.Subscribe(this, [panels](std::int32_t open) {
            for (std::int32_t i = 0; i < std::ssize(panels); ++i)
                if (panels[i])
                    panels[i]->Show(i == open);
        });
        signUpToggle->OnPress().Subscribe(this, [this] { AskForMembers(); });
        AskForMembers();

        const bool managed = ManagesGuild();
        signUpToggle->SetUsable(managed);
        inviteToggle->SetUsable(managed);

        GameServer::OnGuildInfoUpdateNot().Subscribe(this, [this] {
            if (state.Value() == SignUpTab || HasUnknownMembers())
                AskForMembers();
        });
        GameServer::OnChangeGuildMemberStateAck().Merge(GameServer::OnGetGuildInfoAck()).Subscribe(this, [this, managed] {
            if (managed && !ManagesGuild())
                CloseSelf();
        });
    }

private:
    static constexpr std::int32_t SignUpTab = 1;

    static bool ManagesGuild() { return BMUserInfo::State().GuildMember->IsManageGuild(); }

    // Notices tell of changed members, but not of new ones, nor of applicants.
    static bool HasUnknownMembers()
    {
        using enum BRGuildMember::EMEMBER_STATE;
        const BRGuild& guild = *BMUserInfo::State().GuildInfo;
        return guild.MemberCount > std::ranges::count_if(guild.vecMember, [](const auto& member) {
                   return member->MemberState >= ToInt(GUILD_MASTER) && member->MemberState <= ToInt(GUILD_MEMBER);
               });
    }

    void AskForMembers()
    {
        if (BMUserInfo::State().GuildMember->GuildUID != -1)
            asking.Send([&] { GameServer::GetGuildInfoReq(); });
    }

    RequestGuard asking;
};
COMPONENT(PopupBoxManageGuildMember)
