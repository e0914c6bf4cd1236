/*
 * Runs the scene for players without a guild: it switches between three tabs and watches for the
 * moment the player belongs to one. The watch reads the player state at intervals, so it doesn't
 * matter which tab or which other player brought the membership about. Once it is found, a message
 * is shown, its confirmation asks for the guild's data, and the answer opens the hall. The current
 * tab lives in the base class's state, where the panels can follow it.
 */
#include "screens/guild_members/guild_list_scene_init.h"

#include "base/records/guild/br_guild_member.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/guild.h"
#include "net/protocol/game/guild.h"
#include "net/session/request_guard.h"

namespace {

constexpr std::int32_t WelcomeText = 8954;
constexpr double SecondsBetweenLooks = 0.5;

// A guild's UID alone isn't enough, since an application puts one into the record too. The state
// must also lie between master and member, which relies on the order of that enum.
bool IsInGuild()
{
    using enum BRGuildMember::EMEMBER_STATE;
    const auto& own = *BMUserInfo::State().GuildMember;
    return own.GuildUID != -1 && own.MemberState >= ToInt(GUILD_MASTER) && own.MemberState <= ToInt(GUILD_MEMBER);
}

} // namespace

// Where a player without a guild finds one, founds one, or answers invitations. Whatever brings him into a guild, he is told,
// and goes on to its hall.
class GuildListSceneInit : public GuildListSceneDataDepedency {
public:
    Link<Button> closeBtn;
    Link<Toggle> recommendGuildToggle, createGuildToggle, inviteGuildToggle;
    Link<SceneObject> guildRecommendObj, guildCreateObj, guildInviteObj;
    FIELDS_OF(GuildListSceneDataDepedency, closeBtn, recommendGuildToggle, createGuildToggle, inviteGuildToggle,
              guildRecommendObj, guildCreateObj, guildInviteObj)

protected:
    void Start() override
    {
        WatchMembership();
        closeBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::EMenu); });
        SetBackPressKey();
        WireTabs();
    }

private:
    void WatchMembership()
    {
        // Looks at most twice a second and ends with the first success, so one watch brings one
        // message. The slot keeps the watch, and EnterGuild puts a new one there when its request
        // fails.
        membership = EveryFrame().ThrottleFirst(SecondsBetweenLooks).First(IsInGuild).Subscribe(this, [this] {
            BMPopupBox::ShowMessage(BMString::GetString(WelcomeText))->subjectConfirm.Subscribe(this, [this] { EnterGuild(); });
        });
    }

    // A refusal, or a lost link, brings the welcome again.
    void EnterGuild()
    {
        const auto enter = [] { BMScene::LoadScene(SceneType::EGuildMain, {.stack = false}); };
        // The hall is loaded on the answer, not on the confirmation, so the guild's data has
        // arrived by then.
        entering.Send(
            this, [&] { GameServer::GetGuildInfoReq(); }, GameServer::OnGetGuildInfoAck(), enter, [this] { WatchMembership(); });
    }

    void WireTabs()
    {
        struct Tab {
            Link<Toggle> toggle;
            Link<SceneObject> panel;
            ESTATE state;
        };
        // Each toggle stands with its panel and state, so a new tab needs just one more entry
        // here.
        const std::array tabs{Tab{recommendGuildToggle, guildRecommendObj, ESTATE::RECOMMEND},
                              Tab{createGuildToggle, guildCreateObj, ESTATE::CREATE},
                              Tab{inviteGuildToggle, guildInviteObj, ESTATE::INVITE}};
        for (const Tab& tab : tabs)
            tab.toggle->OnSwitchedOn().Subscribe(this, [this, open = tab.state] { state.Set(open); });
        // Toggles set the state, and the state sets toggles and panels, so a change from either
        // side leaves one panel open.
        state.Subscribe(this, [tabs](ESTATE open) {
            for (const Tab& tab : tabs) {
                tab.panel->Show(tab.state == open);
                tab.toggle->SetOn(tab.state == open);
            }
        });
    }

    Slot membership;
    RequestGuard entering;
};
COMPONENT(GuildListSceneInit)
