/*
 * Runs a raid battle that the players of a room fight together, from the check of the room to the
 * result. Start goes on only if the room is complete; Prepare then names the room manager and ties
 * the battle and its route to the live link. CheckTimer keeps watch over the countdown, absent
 * players and an end that still has to be reported. GameEnd makes that report, and once the
 * rewards are in, BeforeResult, ShowResult and AfterResult close the battle, show the outcome and
 * tell the match server.
 */
#include "account/firebase_message.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/live_link.h"
#include "battle/modes/raid_battle_scene.h"
#include "battle/modes/start_countdown.h"
#include "battle/modes/world_raid_mode.h"
#include "battle/modes/world_raid_route.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "battle/units/base_play_unit.h"
#include "content/assets/asset.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/game_speed.h"
#include "framework/actions/notices.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/reward_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/session/br_net_match_server.h"
#include "widgets/social/resource_user_profile_helper.h"
#include "widgets/social/world_raid_chat_ui.h"

namespace {

// The last step may come after the game server's notice.
constexpr double SecondsForEndPacket = 1.5;

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

// The raid info must exist before anything here is called, as it is dereferenced unchecked; its
// room may still be null until MissingInRoom has looked.
WorldRaidInfo& Party()
{
    return *BMUserInfo::State().worldRaidInfo;
}

// The lambdas read the party anew at each call, so a host named in mid-battle counts from the next
// question on.
constexpr LiveLink::Mode Mode{
    .content = ContentsType::WorldRaid,
    .scene = SceneType::EWorldRaidMultyPlay,
    .state = &BRNetMatchServer::matchRaidState,
    .early = &BRNetMatchServer::raidSyncNotPacket,
    .steps = &MatchServer::OnRaidSyncNot,
    .askForBattle = [](std::int32_t accountID,
                       std::int64_t roomIndex) { MatchServer::CheckWorldRaidPlayStateReq(accountID, roomIndex); },
    .onBattleGiven = &MatchServer::OnCheckWorldRaidPlayStateAck,
    .dungeon = [] { return Party().room->DungeonID; },
    .isHost = [] { return Party().IsHost(); },
};

// Without these there is no battle.
BMError MissingInRoom()
{
    // The room is tested first because the later questions need one. The first thing found missing
    // is the one reported.
    if (!Party().room || Party().IsSinglePlay())
        return BMError::Error_NotEnoughWorldRaidRoom3;
    if (!Party().GetRoomUserInfo())
        return BMError::Error_NotEnoughWorldRaidRoomUser3;
    return Party().GetRoomHostUserAccount() == -1 ? BMError::Error_NotEnoughWorldRaidRoomHost : BMError::None;
}

} // namespace

// The players of a room fight a world raid together. The host computes it and reports its end; when he leaves, the match server
// names the next one. Whoever comes back is given the battle as it stands.
class WorldRaidScene : public RaidBattleScene {
public:
    Link<ResourceUserProfileHelper> UserProfile1p, UserProfile2p;
    std::int32_t checkTimerSeccond = 15;
    FIELDS_OF(RaidBattleScene, UserProfile1p, UserProfile2p, checkTimerSeccond)

    // Giving up one's part is heard by all, and changes nothing.
    void ClickGiveUPBtn()
    {
        // The host sends nothing, so for him the click has no effect at all.
        if (!battle->IsRoomManager())
            battle->route->Send(*battle,
                                PlayGamePacket::Of(PlayPacketClassType::EGiveUpEndGameSyncInfo, GiveUpEndGameSyncPacket{}));
    }
    // For testers: tries the way back into the battle.
    void TestEnd()
    {
        if (!BMFirebaseMessage::IsReal())
            live.ComeBackByLogin();
    }
    METHODS(ClickGiveUPBtn, TestEnd)

protected:
    void Created() override
    {
        RaidBattleScene::Created();
        Match().openingBattle = this;
    }

    void Start() override
    {
        // With something missing, the base class's Start is skipped and the player is sent back to
        // the hub, after being told why.
        if (const BMError missing = MissingInRoom(); missing == BMError::None) {
            RaidBattleScene::Start();
        } else {
            BMPopupBox::ShowClientError(missing);
            RunWith(this, LeaveForHub());
        }
    }

    std::unique_ptr<BattleMode> CreateMode() override
    {
        auto mode = std::make_unique<LiveWorldRaidMode>();
        // Subscribed before the mode is handed over, so an error published while the teams are
        // being filled already reaches the player.
        mode->OnMissingPlayer.Subscribe(this, [](BMError error) { BMPopupBox::ShowClientError(error); });
        return mode;
    }

    std::unique_ptr<StepRoute> CreateRoute() override
    {
        auto made = std::make_unique<WorldRaidRoute>();
        // The caller owns the route. This plain pointer keeps its real type for TakeOver and
        // SendAway, and is valid only as long as the owner keeps the object.
        route = made.get();
        return made;
    }

    // Nobody can leave the others alone. The back key closes what lies over the battle.
    void InitPuaseBtn() override
    {
        controls->pauseBtn->Object()->Show(false);
        SetBackPressKey();
    }
    bool CloseOwnPanel() override
    {
        // True only if a chat was found below this object and its CloseWindow returned true.
        const auto chat = Object()->GetBelow<WorldRaidChatUI>();
        return chat && chat->CloseWindow();
    }
    void GoBack() override {}

    Sequence CreateChainPrefab() override
    {
        // The second load starts when the first is done, and the sequence ends only with both
        // prefabs in place. The party version is for the allies alone.
        pannel->playAllyChainPrefab = co_await BMAsset::LoadAsObservable("common", "playChain2Party");
        pannel->playEnermyChainPrefab = co_await BMAsset::LoadAsObservable("common", "playChain2");
    }

    // It tells by colour whose hero it is.
    Stream<Ref<Template>> LoadBarTemplate(const BasePlayUnit& unit) override
    {
        if (!unit.IsAlly())
            return RaidBattleScene::LoadBarTemplate(unit);
        return BMAsset::LoadIngameObjectAsObservable("common", "UnitInfoUI_party");
    }

    void Prepare() override
    {
        RaidBattleScene::Prepare();
        countdown.Init(battle.get(), *controls, checkTimerSeccond);
        // Nobody waits for a player whose heroes have all fallen.
        battle->OnOfferControl.Subscribe(this, [this] {
            if (battle->GetLiveUnitCount(battle->myTeam) == 0)
                OnClickStartBtn();
        });
        // Set before the link begins, so that the battle already has its room manager by then.
        battle->RoomManager = Party().GetRoomHostUserAccount();
        ShowPlayers();
        // The callback turns true when the rewards have come, when this client has reported the
        // end, or when the battle has ended and nobody else is left to report it.
        live.Begin(Mode, battle.get(), *route,
                   [this] { return hasResult || hasReported || (battle->hasEnded && live.IsAlone()); });
    }

    // Who plays which team is not the host's to say.
    void LoadingComplete() override
    {
        // The slot number doubles as the team number. Slots without a team in this battle are
        // passed over, and the accounts are in place before the link hears that loading is
        // complete.
        for (const auto& user : Party().room->vecUser)
            if (const auto team = battle->GetBaseTeam(static_cast<UnitTeam>(user->SlotIndex)))
                team->accountID = user->AccountID;
        live.LoadingComplete();
    }

    void InitHUD() override
    {
        RaidBattleScene::InitHUD();
        if (dieCountInfo)
            dieCountInfo->UpdateLiveCountInfo(battle->GetEnemyLiveCount());
    }

    void NextTurnView() override { stage->HidePhaseEffects(); }

    void CheckTimer() override
    {
        // Done before the early return, so the badges still follow who is away after the battle
        // has closed or while the state is Loading.
        GreyOutWhoIsAway();
        if (battle->IsClosed() || hasResult || Match().matchRaidState == MachPvPState::Loading)
            return;
        countdown.CheckTimer();
        // What the host was to do may have fallen to this client since.
        if (endReport.IsSent() && !hasReported)
            GameEnd();
        WatchOthers();
    }

    void GameEnd() override
    {
        // Comes before the question who is room manager, so that the answer takes account of
        // whatever the takeover changed.
        route->TakeOver(*battle);
        if (!battle->IsRoomManager() || hasResult)
            return;
        // Keeps CheckTimer from reporting again and also feeds the callback given to the live
        // link.
        hasReported = true;
        // From here on CheckTimer returns right after the badges, so neither the countdown nor the
        // patience with others runs while the answer is awaited.
        Match().matchRaidState = MachPvPState::Loading;
        BMUnit::SetCurrentGameSpeed(1);
        SendEnd(Party().GetOtherPlayerAccountList(), -1, -1, -1);
    }

    Sequence BeforeResult(Rewards) override
    {
        // Set before the first wait, because CheckTimer and GameEnd can still be called during the
        // frames that follow.
        hasResult = true;
        live.StopRejoining();
        // Ends early once the battle has ended or closed. Real time is counted, so game speed
        // doesn't stretch the wait; at 60 frames a second it lasts about 90 frames.
        for (double waited = 0; !battle->hasEnded && !battle->IsClosed() && waited < SecondsForEndPacket;
             waited += Clock::RealDeltaTime())
            co_await NextFrame();
        battle->Close();
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        RaidBattleScene::SetUpResult(result);
        result.retryVisible = false;
    }

    // Who came back too late for the end knows neither verdict nor kills.
    void ShowResult(const Rewards& rewards) override
    {
        // BeforeResult has already waited for the last packet, so a battle that still hasn't ended
        // gets a plain message and its rewards. Confirming the message leads to the previous
        // scene.
        if (battle->hasEnded)
            return RaidBattleScene::ShowResult(rewards);
        BMPopupBox::ShowMessage(BMString::GetString("raid.over"_text))->subjectConfirm.Subscribe(this, BMScene::PreScene);
        BMPopupBox::ShowPopupboxReward(rewards);
        BMUserInfo::ShowWaitingRankUp();
    }

    void AfterResult() override
    {
        Match().matchRaidState = MachPvPState::Loading;
        // The room is told only over a real connection, while the state is reset either way.
        if (Match().IsRealConnectServer())
            MatchServer::EndWorldRaidReq(BMUserInfo::State().AccountID, Party().RoomIndex());
    }

    void Destroyed() override
    {
        RaidBattleScene::Destroyed();
        live.Close();
    }

private:
    // Pairs each badge with the team whose number is also its player's slot. Either link may be
    // empty, and those who use the pairs skip it.
    std::array<std::pair<Link<ResourceUserProfileHelper>, UnitTeam>, 2> Badges() const
    {
        return {{{UserProfile1p, UnitTeam::Team1p}, {UserProfile2p, UnitTeam::Team2p}}};
    }

    void ShowPlayers()
    {
        for (const auto& [badge, team] : Badges()) {
            const auto user = Party().GetRoomUserInfo(ToInt(team));
            // A seat nobody has taken leaves its badge untouched.
            if (!badge || !user)
                continue;
            badge->SetProfile(user->RepresentProfile, user->SkinID);
            if (badge->profileName)
                badge->profileName->SetText(user->Nickname);
        }
    }

    void GreyOutWhoIsAway()
    {
        for (const auto& [badge, id] : Badges()) {
            const auto team = battle->GetBaseTeam(id);
            // The set remembers what the badge shows now. If a team is in it and still offline, or
            // not in it and online, nothing has changed and the badge is left alone.
            if (!badge || !team || away.contains(id) == team->offlineMode)
                continue;
            team->offlineMode ? void(away.insert(id)) : void(away.erase(id));
            badge->SetGrayScale(team->offlineMode);
        }
    }

    // One who stays connected but sends nothing of use is left behind.
    void WatchOthers()
    {
        // A report of the end that is still waiting for its answer is passed along as a reason for
        // impatience.
        if (!live.IsOutOfPatience(live.IsWaiting(endReport)))
            return;
        // Nobody is singled out: each other account in the party's list is sent away.
        for (const std::int32_t account : Party().GetOtherPlayerAccountList())
            route->SendAway(*battle, account);
    }

    WorldRaidRoute* route = nullptr; // the battle's
    LiveLink live;
    StartCountdown countdown;
    // Teams whose badges are grey at present, not necessarily all that are offline, since a team
    // without a badge isn't entered.
    std::set<UnitTeam> away;
    bool hasReported = false;
    // Set once the rewards have arrived. It stops further reports, the countdown and the watch
    // over the others.
    bool hasResult = false;
};
COMPONENT(WorldRaidScene)
