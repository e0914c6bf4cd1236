/*
 * Runs the room where a raid party gathers before it goes on to choose its heroes. Messages from
 * the match server redraw the whole screen from the room's record, while the buttons send their
 * requests through one shared guard. Once the player is out of the room, or the raid moves on, the
 * next step is kept in onward, which then takes over the buttons and the back key. For a host
 * whose guests are all ready a countdown runs, and at its end he leaves the room.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/costs.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/world_raid.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/session/br_net_match_server.h"
#include "net/session/request_guard.h"
#include "screens/world_raid_room/raid_room_link.h"
#include "screens/world_raid_room/world_raid_wait_room_player_ui.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/resources/user_resource_state_bar.h"

namespace {

using RaidRoom::Info, RaidRoom::Match;

constexpr std::int32_t RemovedText = 26079;
constexpr double BackKeySeconds = 1;

} // namespace

// Where the players of a party raid gather. Guests mark themselves as ready, the host starts, and anybody may leave; who is alone
// may fight alone instead.
class WorldRaidMatchSceneInit : public BaseScene {
public:
    std::vector<Link<WorldRaidWaitRoomPlayerUI>> playerList;
    Link<Button> backBtn, singlePlayBtn, readyBtn, readyReleaseBtn, startBtn;
    Link<ResourceReward> singlePlayCost, partyPlayCost1, partyPlayCost2;
    Link<UserResourceStateBar> joinCostBar, clearCostBar;
    Link<Label> remainTimeText, raidName;
    Link<SceneObject> remainTimeObj, singlePlayLayout, partyPlayLayout;
    float throttleTime = 1;
    float kickOutTime = 30; // the host's, once every guest is ready
    float singleBtnActiveDelay = 5;
    FIELDS_OF(BaseScene, playerList, backBtn, singlePlayBtn, readyBtn, readyReleaseBtn, startBtn, singlePlayCost, partyPlayCost1,
              partyPlayCost2, joinCostBar, clearCostBar, remainTimeText, raidName, remainTimeObj, singlePlayLayout,
              partyPlayLayout, throttleTime, kickOutTime, singleBtnActiveDelay)

protected:
    void Created() override
    {
        BMUserInfo::State().worldRaidChatList.clear();
        // Read once: the name, the costs and the dungeon lookups of this screen all go by this
        // copy, not by the room.
        groupID = Info().GroupID();
    }

    void Start() override
    {
        SetBackPressKey({.duringTutorial = true, .repeatSeconds = BackKeySeconds});
        raidName->SetText(BMContents::GetWorldRaidDungeonNameByGroupID(groupID));
        joinCostBar->Init(BMContents::GetWorldRaidDungeonJoinCost(groupID));
        clearCostBar->Init(BMContents::GetWorldRaidDungeonClearCost(groupID, BMContents::RaidInParty));
        WireButtons();
        FollowRoom();
        // Turning false puts an empty run in the slot in place of the countdown. A guest who takes
        // his ready mark back thus stops the clock, and the next countdown has the full
        // kickOutTime again.
        countDown.Subscribe(this, [this](bool isOn) {
            remainTimeObj->Show(isOn);
            countingDown = isOn ? Run(CountDown()) : Running();
        });
        // The first draw comes after the subscriptions, because it sets countDown and the handler
        // above must already be there to start the clock.
        UpdateRoomInfo();
        if (!Info().GetRoomUserInfo())
            TellRemoved(); // while this screen was loading
    }

    // The back key's last step.
    void GoBack() override { onward ? onward() : Leave(BMScene::PreScene); }

private:
    void WireButtons()
    {
        // Whether onward is set is asked at the press and not when the button is wired, so the
        // same buttons change their meaning once GoOn has run. Further presses within throttleTime
        // are dropped.
        const auto press = [this](Link<Button> button, std::function<void()> action) {
            AimedPresses(*button, Pointer::DoubleTapSeconds).ThrottleFirst(throttleTime).Subscribe(this, [this, action] {
                onward ? onward() : action();
            });
        };
        press(backBtn, [this] { GoBack(); });
        press(readyBtn, [this] { SendReadyReq(true); });
        press(readyReleaseBtn, [this] { SendReadyReq(false); });
        press(startBtn, [this] { SendStartReq(); });

        press(singlePlayBtn, [this] { Leave([this] { OpenSingleTeam(); }); });
        // UpdateButtonUI shows and hides the layout around single play but never makes this button
        // usable, so a redraw can't cut the delay short.
        singlePlayBtn->SetUsable(false);
        Run(OpenSinglePlayLater());
    }

    Sequence OpenSinglePlayLater()
    {
        co_await NextFrame();
        co_await Seconds(singleBtnActiveDelay);
        singlePlayBtn->SetUsable(true);
    }

    void FollowRoom()
    {
        const auto refresh = [this] { UpdateRoomInfo(); };
        MatchServer::OnJoinWorldRaidRoomNot().Subscribe(this, refresh);
        MatchServer::OnLeaveWorldRaidRoomNot().Subscribe(this, refresh);
        // Answer and notice lead to the same redraw, since the screen is drawn from the record and
        // not from the message.
        MatchServer::OnWorldRaidWaitRoomReadyAck().Merge(MatchServer::OnWorldRaidWaitRoomReadyNot()).Subscribe(this, refresh);
        MatchServer::OnWorldRaidSlotIndexChangeAck().Merge(MatchServer::OnWorldRaidSlotIndexChangeNot()).Subscribe(this, refresh);
        MatchServer::OnWorldRaidUserKickAck().Subscribe(this, refresh);
        // The notice may be about somebody else. A player who still finds himself in the record
        // stays and redraws; one who doesn't is told that he is out.
        MatchServer::OnWorldRaidUserKickNot().Subscribe(this,
                                                        [this] { Info().GetRoomUserInfo() ? UpdateRoomInfo() : TellRemoved(); });
        RaidRoom::FollowPresence(this, refresh);

        // First lets just one of the two messages open the team screen. The dungeon is read from
        // the room when the step runs, also when a button repeats it, so the room's record must
        // last until then.
        MatchServer::OnWorldRaidWaitRoomStartAck()
            .Merge(MatchServer::OnWorldRaidWaitRoomStartNot())
            .First()
            .Subscribe(this,
                       [this] { GoOn([] { OpenTeamScreen(SceneType::EWorldRaidPartyTeamSetting, Info().room->DungeonID); }); });
        // A login counts only while the match server isn't really connected. Together with a lost
        // link it makes one signal, and the first of either takes the player back to the previous
        // scene.
        const auto loggedIn = GameServer::OnLogin().Where([](std::int32_t) { return !Match().IsRealConnectServer(); }).AsSignal();
        loggedIn.Merge(Match().OnLinkLost()).First().Subscribe(this, [this] { GoOn(BMScene::PreScene); });
    }

    // For the server the player is out of this room. If the next screen can't be opened, any button tries again.
    void GoOn(std::function<void()> open)
    {
        // Stored before it is called, so that the buttons already have it if the scene can't be
        // opened.
        onward = std::move(open);
        onward();
    }

    void OpenSingleTeam()
    {
        // A group without a dungeon for one player leads back to the previous scene.
        const auto raid = BMContents::GetWorldRaidSinglePlayDungeonInfo(groupID);
        if (!raid)
            return BMScene::PreScene();
        OpenTeamScreen(SceneType::EWorldRaidSingleTeamSetting, raid->DungeonID());
    }

    static void OpenTeamScreen(SceneType scene, std::int32_t dungeonID)
    {
        BMScene::LoadScene(Ref<SAStage>::Make(scene, ContentsType::WorldRaid, dungeonID), {.stack = false, .refresh = true});
    }

    // The room as it is now

    void UpdateRoomInfo()
    {
        // Each place is drawn every time, the empty ones too, or a player who has left or changed
        // places would still be seen at his old one.
        for (const auto& place : playerList) {
            const auto user = Info().GetRoomUserInfo(ToInt(place->player));
            user ? place->Init(user) : place->Empty();
        }
        UpdateButtonUI();
        UpdateCostUI();
    }

    void UpdateButtonUI()
    {
        const bool isParty = Info().GetPlayerCount() > 1;
        const bool isReady = Info().IsReadyInWaitRoom();
        const auto show = [](Link<Button> button, bool on) {
            button->Object()->Show(on);
            button->SetUsable(on);
        };
        if (isParty) {
            startBtn->Object()->Show(Info().IsHost());
            // Start doesn't go through show: the host sees it while he waits, but can press it
            // only when all are ready.
            startBtn->SetUsable(Info().IsHost() && Info().IsAllReadyInWaitRoom());
            show(readyBtn, !Info().IsHost() && !isReady);
            show(readyReleaseBtn, !Info().IsHost() && isReady);
        }
        singlePlayLayout->Show(!isParty);
        partyPlayLayout->Show(isParty);
        // Starts and stops the clock through the subscription in Start. It also turns false when
        // the player is no longer host.
        countDown.Set(Info().IsHost() && Info().IsAllReadyInWaitRoom());
    }

    void UpdateCostUI()
    {
        // The party cells show the cost of joining, while the single one shows the clear cost of
        // the raid fought alone.
        for (const auto& cost : {partyPlayCost1, partyPlayCost2})
            cost->Init(BMContents::GetWorldRaidDungeonJoinCost(groupID));
        singlePlayCost->Init(ChargedIfHeld(BMContents::GetWorldRaidDungeonClearCost(groupID, BMContents::RaidAlone)));
    }

    // What the player does

    void SendReadyReq(bool isReady)
    {
        // The message about the removal may still be open, so a press that comes now must not send
        // a request for a room that the player is no longer in.
        if (isKickOut)
            return Log::Info("[TEST LOG] world raid kicked");
        request.Send([&] {
            // The heroes go along whether the player marks himself ready or takes it back. They
            // are those of the place that he has in the room at this moment.
            const auto party = BMUserInfo::MakeWorldRaidPartyInfo(Info().GetUnitTeam());
            MatchServer::WorldRaidWaitRoomReadyReq(BMUserInfo::State().AccountID, Info().RoomIndex(), isReady, party.partyInfo,
                                                   party.unitInfo);
        });
    }

    void SendStartReq()
    {
        if (isKickOut)
            return Log::Info("[TEST LOG] world raid kicked");
        // The host has no ready button, so his heroes travel with the start, along with the
        // dungeon for a party.
        request.Send([&] {
            const auto party = BMUserInfo::MakeWorldRaidPartyInfo(Info().GetUnitTeam());
            MatchServer::WorldRaidWaitRoomStartReq(BMUserInfo::State().AccountID, Info().RoomIndex(), party.partyInfo,
                                                   party.unitInfo,
                                                   BMContents::GetWorldRaidDungeonID(groupID, BMContents::RaidInParty));
        });
    }

    // A guest who is ready takes that back first: the host may be starting.
    void Leave(const std::function<void()>& open)
    {
        // A host passes whatever his ready mark says, and the end of the countdown relies on that.
        if (!Info().IsHost() && Info().IsReadyInWaitRoom())
            return BMPopupBox::ShowClientError(BMError::Error_WorldRaidCantLeaveOnReadyState);
        // The next scene isn't opened here but handed to GoOn as what follows the request, so
        // onward stays empty while the player is still leaving.
        request.Send(
            this, [] { MatchServer::LeaveWorldRaidRoomReq(BMUserInfo::State().AccountID, Info().RoomIndex()); },
            [this, open] { GoOn(open); });
    }

    void TellRemoved()
    {
        // Start and the kick notice can both come here; the exchange lets only the first show the
        // message. The flag also stops ready and start requests from now on.
        if (!std::exchange(isKickOut, true))
            BMPopupBox::ShowMessage(BMString::GetString(RemovedText))->subjectConfirm.Subscribe(this, [this] {
                GoOn(BMScene::PreScene);
            });
    }

    // A host who lets the others wait loses the room.
    Sequence CountDown()
    {
        // Measured by the game's time and not by counting the pauses, so a pause that lasts longer
        // doesn't stretch the limit. With 30 seconds, a countdown begun at 12:00:00 ends at
        // 12:00:30.
        const DateTime timeOut = BMUserInfo::GetTime() + TimeSpan::FromSeconds(kickOutTime);
        while (BMUserInfo::GetTime() < timeOut) {
            remainTimeText->SetText(fmt::to_string((timeOut - BMUserInfo::GetTime()).Seconds()));
            co_await Seconds(1);
        }
        remainTimeText->SetText("0");
        // Leaving needs the same guard, so a pending request has to end first. If the start has
        // worked by then, onward is set, and GoBack repeats that step instead of leaving.
        co_await Until([this] { return !request.IsBusy() && !BMScene::isMoveScene(); }); // he may have started in time
        GoBack();
    }

    std::int32_t groupID = -1;
    bool isKickOut = false;
    Reactive<bool> countDown; // the player is host, and every guest is ready
    // Empty as long as the player belongs to this room. Once set, it is never cleared, and opening
    // the next scene is all that is left to do.
    std::function<void()> onward;
    RunSlot countingDown;
    RequestGuard request; // one at a time, so that nobody leaves a room that he is starting
};
COMPONENT(WorldRaidMatchSceneInit)
