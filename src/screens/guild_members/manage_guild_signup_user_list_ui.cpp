#include "base/record_lists.h"
#include "base/records/guild/br_guild.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "net/game_server/guild.h"
#include "net/game_server/guild_members.h"
#include "screens/guild_members/guild_member_rows.h"

// Those who have applied to the player's guild.
class ManageGuildSignupUserListUI : public Component {
public:
    Link<BCTMPro> guildMemberText;
    Link<GuildSignupUserScrollView> scrollView;
    Link<SceneObject> nobodyObj;
    FIELDS_OF(Component, guildMemberText, scrollView, nobodyObj)

protected:
    void Start() override
    {
        Object()
            ->OnShown()
            .Merge(GameServer::OnChooseJoinGuildMemberAck().AsSignal())
            .Merge(GameServer::OnGetGuildInfoAck().AsSignal())
            .Subscribe(this, [this] { Redraw(); });
    }

private:
    void Redraw()
    {
        const auto& guild = *BMUserInfo::State().GuildInfo;
        const auto applicants = Filtered(guild.vecMember, [](const BRGuildMember& member) {
            return member.MemberState == ToInt(BRGuildMember::EMEMBER_STATE::GUILD_WAIT_MEMBER);
        });
        guildMemberText->SetText(guild.MemberCount, BMGuild::GetGuildMemberCount(guild.Contribution));
        scrollView->SetItemList(applicants);
        nobodyObj->Show(applicants.empty());
    }
};
COMPONENT(ManageGuildSignupUserListUI)
