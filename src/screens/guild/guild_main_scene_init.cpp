#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "content/texts/bm_string.h"
#include "data/player/alarms.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/br_local_data.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/player/social/guild.h"
#include "data/rules/events/locks.h"
#include "data/rules/guild/guild.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_raid.h"
#include "net/game_server/guild_wars.h"
#include "net/game_server/login.h"
#include "net/game_server/missions.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_raid.h"
#include "net/protocol/game/guild_wars.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"
#include "screens/guild/guild_panel.h"
#include "widgets/guild/guild_drawn.h"
#include "widgets/resources/user_resource_state_bar.h"

namespace {

constexpr std::size_t TabCount = 7;
constexpr std::int32_t NoLongerMemberText = 8955;
constexpr double MembershipCheckSeconds = 0.5;

bool IsAtWar()
{
    using enum GuildWarsSeasonType;
    const auto phase = BMUserInfo::GetGuildWarsSeasonStatus();
    return (phase == War || phase == Search) && BMUserInfo::State().guildWars->IsMatched();
}

} // namespace

// The guild's house: seven tabs, and the doors to what the guild shares. Raid and wars open only when the server has told of
// them.
class GuildMainSceneInit : public BaseScene {
public:
    Link<Toggle> guildAgitToggle, guildBuffToggle, guildShopToggle, guildResourceTradeToggle, guildMissionToggle, guildRaidToggle,
        guildWarsToggle;
    Link<SceneObject> guildMainObj, guildBuffObj, guildShopObj, guildSupportItemObj, guildMissionObj, guildRaidObj, guildWarsObj;
    Link<Button> guildSettingBtn, guildMemberBtn, guildDonationBtn, guildLoginRewardBtn, closeBtn;
    Link<BCTMPro> guildDungeonTicket;
    Link<UserResourceStateBar> guildCoinUI;
    Link<SceneObject> guildWarsAlarm, guildRaidAlarm, guildMissionAlarm;
    FIELDS_OF(BaseScene, guildAgitToggle, guildBuffToggle, guildShopToggle, guildResourceTradeToggle, guildMissionToggle,
              guildRaidToggle, guildWarsToggle, guildMainObj, guildBuffObj, guildShopObj, guildSupportItemObj, guildMissionObj,
              guildRaidObj, guildWarsObj, guildSettingBtn, guildMemberBtn, guildDonationBtn, guildLoginRewardBtn, closeBtn,
              guildDungeonTicket, guildCoinUI, guildWarsAlarm, guildRaidAlarm, guildMissionAlarm)

protected:
    void Start() override
    {
        Run(WatchMembership());
        closeBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::EMenu); });
        SetBackPressKey();
        WirePopups();
        ListenToReplies();

        const bool hasWars = !BMEvent::CheckGuildWarsOffEvent();
        guildWarsToggle->Object()->Show(hasWars);
        guildCoinUI->Object()->Show(hasWars);
        guildWarsAlarm->Show(BMUserInfo::IsVisibleGuildWarsAlarm());

        // Who has been expelled meanwhile reads that in the hall, where nothing is asked of the guild.
        const GuildTab stored = BMScene::OwnArg<SAGuildMain>()->tab;
        const bool canOpen = BMUserInfo::IsInGuild() && (stored != GuildTab::Wars || hasWars);
        OpenTab(canOpen ? stored : GuildTab::Hall);
        const auto toggles = Toggles();
        for (std::size_t i = 0; i < TabCount; ++i)
            toggles[i]->OnPress().Subscribe(this, [this, tab = GuildTab(i)] {
                if (tab != state)
                    return OpenTab(tab);
                if (const auto panel = PanelOf(tab) ? PanelOf(tab)->Get<GuildPanel>() : nullptr)
                    panel->PressedAgain();
            });
    }

private:
    std::array<Link<Toggle>, TabCount> Toggles() const
    {
        return {guildAgitToggle,    guildBuffToggle, guildShopToggle, guildResourceTradeToggle,
                guildMissionToggle, guildRaidToggle, guildWarsToggle};
    }

    // Whoever has left the guild, or was expelled, is told so and returns to the hub. Another rank has other rights here, and a
    // new day brings tickets.
    Sequence WatchMembership()
    {
        const Ref<BRGuildMember>& member = BMUserInfo::State().GuildMember;
        for (auto seen = member; member->GuildUID != -1; co_await RealSeconds(MembershipCheckSeconds))
            if (std::exchange(seen, member) != member)
                ShowWhatChanges();
        BMPopupBox::ShowMessage(BMString::GetString(NoLongerMemberText))->subjectConfirm.Subscribe(this, [] {
            BMScene::LoadScene(SceneType::EMenu);
        });
    }

    void WirePopups()
    {
        const auto opens = [this](Link<Button> button, EPopupboxType popup) {
            button->OnPress().Subscribe(this, [popup] { BMPopupBox::ShowPopupBox(popup); });
        };
        opens(guildSettingBtn, "PopupBoxGuildSetting"_popup);
        opens(guildMemberBtn, "PopupBoxManageGuildMember"_popup);
        opens(guildLoginRewardBtn, "PopupBoxGuildLoginReward"_popup);
        guildDonationBtn->OnPress().Subscribe(this, [] {
            if (BMUserInfo::GetGuildDonationCount(*BMUserInfo::State().GuildMember) >= BMGuild::GetGuildDonationMaxCount())
                return BMPopupBox::ShowClientError(BMError::Error_GuildDonationLimitOnceDay);
            BMPopupBox::ShowPopupBox("PopupBoxGuildDonation"_popup);
        });
    }

    // What the player may do, and what waits for him, changes while the scene is open.
    void ShowWhatChanges()
    {
        const auto& member = *BMUserInfo::State().GuildMember;
        guildSettingBtn->Object()->Show(member.IsManageGuild());
        guildDungeonTicket->SetText(member.RaidTicketCount);
        guildRaidAlarm->Show(BMUserInfo::IsVisibleGuildRaidAlarm());
        guildMissionAlarm->Show(BMUserInfo::IsVisibleGuildMissionAlarm());
    }

    void OpenTab(GuildTab tab)
    {
        state = tab;
        BMScene::OwnArg<SAGuildMain>()->tab = tab;
        Toggles()[ToInt(tab)]->SetOn(true);
        ShowPanel(tab);
        bShowGuildRaidView = tab == GuildTab::Raid;
        if (tab == GuildTab::Raid)
            GameServer::CheckGuildRaidInfoReq();
        if (tab == GuildTab::Wars)
            GameServer::CheckGuildWarsInfoReq();
    }

    std::array<Link<SceneObject>, TabCount> Panels() const
    {
        return {guildMainObj, guildBuffObj, guildShopObj, guildSupportItemObj, guildMissionObj, guildRaidObj, guildWarsObj};
    }
    Link<SceneObject> PanelOf(GuildTab tab) const { return Panels()[ToInt(tab)]; }

    // A panel that waits for its reply is shown later.
    void ShowPanel(GuildTab tab, bool hasReply = false)
    {
        for (const auto& panel : Panels())
            ShowPart(panel, panel == PanelOf(tab) && (hasReply || tab < GuildTab::Raid));
    }

    // A reply that comes when the player is on another tab changes nothing.
    void ListenToReplies()
    {
        GameServer::OnCheckGuildRaidInfoAck().Subscribe(this, [this](std::int32_t error) {
            const bool isAwaited = std::exchange(bShowGuildRaidView, false);
            if (state == GuildTab::Raid && error != 0)
                OpenTab(GuildTab::Hall);
            else if (state == GuildTab::Raid && isAwaited)
                ShowPanel(GuildTab::Raid, /*hasReply=*/true);
        });
        GameServer::OnCheckGuildWarsInfoAck().Subscribe(this, [this](std::int32_t error) {
            if (state == GuildTab::Wars)
                error != 0 ? OpenTab(GuildTab::Hall) : OpenWars();
        });
        BRNetGameServer::Instance().OnRequestFailed().Subscribe(this, [this](const FailedRequest& failed) {
            if (IsAwaited(failed.requestID))
                OpenTab(GuildTab::Hall);
        });
        KeepGuildDrawn(
            this, [this] { ShowWhatChanges(); }, GameServer::OnGetMissionRewardAck(), GameServer::OnSupportGuildResourceAck(),
            GameServer::OnCheckGuildRaidInfoAck(), GameServer::OnGuildRaidEndAck());
        // The raid and the war may have gone on for a night.
        GameServer::OnLogin().Subscribe(this, [this](std::int32_t error) {
            if (error != 0 || BMUserInfo::State().GuildMember->GuildUID == -1)
                return;
            if (state >= GuildTab::Raid)
                OpenTab(state);
        });
    }

    // Whether the open tab waits for this request's reply. With the link all are lost.
    bool IsAwaited(std::int32_t requestID) const
    {
        namespace Requests = GameServerC2S::Common;
        if (state < GuildTab::Raid)
            return false;
        if (requestID == RmiChannel::AnyRequest) {
            const auto panel = PanelOf(state);
            return panel && !panel->IsOn();
        }
        return requestID == (state == GuildTab::Raid ? Requests::Rmi_CheckGuildRaidInfoReq : Requests::Rmi_CheckGuildWarsInfoReq);
    }

    // A guild at war has a scene of its own for it. The way back leads to the hall.
    void OpenWars()
    {
        // Its popup opens on whatever screen follows.
        if (BMUserInfo::State().guildWars->receivedSeasonReward)
            warResult.Send([] { GameServer::GetGuildWarsTotalRankInfoReq(); });
        if (IsAtWar()) {
            BMScene::OwnArg<SAGuildMain>()->tab = GuildTab::Hall;
            return BMScene::LoadScene(SceneType::EGuildWarsEntrance);
        }
        ShowPanel(GuildTab::Wars, /*hasReply=*/true);
    }

    GuildTab state = GuildTab::Hall;
    bool bShowGuildRaidView = false; // the reply that the raid's tab has asked for is on its way
    RequestGuard warResult;
};
COMPONENT(GuildMainSceneInit)
