/*
 * Lets the players of a raid set up their heroes against the clock, then takes them into the
 * battle. Ready and start requests share the guard that the base class has for party changes. News
 * of the room redraws the players' strips and, through UpdateParties, the buttons. When the time
 * is up, guests are marked as ready and the host starts, round after round. After a new login the
 * screen asks the match server about the room, then opens the battle, stays here or goes to the
 * hub.
 */
#include "base/enums/battle/multy_play_state.h"
#include "base/records/account/br_play_state.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "data/rules/costs.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/world_raid.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/login.h"
#include "net/game_server/world_raid.h"
#include "net/match_server/arena_rooms.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/game/world_raid.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"
#include "screens/world_raid_room/raid_party_editor.h"
#include "screens/world_raid_room/raid_room_link.h"
#include "screens/world_raid_room/world_raid_game_room_player_ui.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/resources/user_resource_state_bar.h"

namespace {

using RaidRoom::Game, RaidRoom::Info, RaidRoom::Match;

// As the last login has told.
bool IsInRoomOrBattle()
{
    // No play state at all, or one of another mode, counts as being neither in a room nor in a
    // battle.
    const auto state = BMUserInfo::State().brPlayState;
    return state && state->iModeID == ToInt(ContentsType::WorldRaid) &&
           (state->iPlayState == ToInt(MultyPlayState::ProcessPlaying) ||
            state->iPlayState == ToInt(MultyPlayState::WorldRaidGameRoom));
}

} // namespace

// Where the players of a party raid choose their heroes side by side. There is no way back: when the time is up, the battle
// begins with what is there.
class WorldRaidPartyTeamSelectSceneInit : public RaidPartyEditor {
public:
    Link<Button> startBtn, readyBtn, readyReleaseBtn;
    Link<BCTMPro> remainTimeText; // minutes, seconds
    Link<Label> raidName;
    std::vector<Link<WorldRaidGameRoomPlayerUI>> playerUI;
    Link<ResourceReward> partyPlayCost, partyPlayCost2; // the host's, the guest's
    Link<UserResourceStateBar> clearCostBar;
    float throttleTime = 1;
    float timeOutTime = 140;
    float forceGameStartDelay = 2;
    FIELDS_OF(RaidPartyEditor, startBtn, readyBtn, readyReleaseBtn, remainTimeText, raidName, playerUI, partyPlayCost,
              partyPlayCost2, clearCostBar, throttleTime, timeOutTime, forceGameStartDelay)

protected:
    void Created() override
    {
        Match().InitStartRaidGameState();
        dungeonData = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon);
        BMUserInfo::SetContents(dungeonData->ModeType(), dungeonData->DungeonID());
        TakeUpParty();
    }

    void Start() override
    {
        raidName->SetText(BMContents::GetWorldRaidDungeonNameByGroupID(Info().GroupID()));
        ShowCosts();
        WireButtons();
        FollowRoom();
        InitSetting();
        InitHeroList(partyType);
        FollowParties();
        UpdateRoomInfo();
        countingDown = Run(CountDown());
        // Sent last, since FollowRoom must already be listening: an answer with an error takes the
        // player out of the room.
        GameServer::WorldRaidGameStartReq(dungeonData->DungeonID(), Slots(), Info().RoomIndex());
    }

    void UpdateParties() override
    {
        RaidPartyEditor::UpdateParties();
        // Start and ready depend on a full party, so each redraw of the parties has to bring the
        // buttons up to date as well.
        UpdateReadyButton();
    }

private:
    void ShowCosts()
    {
        const auto cost = BMContents::GetWorldRaidDungeonClearCost(Info().GroupID(), BMContents::RaidInParty);
        clearCostBar->Init(cost);
        for (const auto& cell : {partyPlayCost, partyPlayCost2})
            cell->Init(ChargedIfHeld(cost));
    }

    void WireButtons()
    {
        readyBtn->OnPress().ThrottleFirst(throttleTime).Subscribe(this, [this] {
            // The countdown calls SendReadyReq directly and so goes past this check; a party with
            // gaps is sent then all the same.
            if (!IsPartyFull())
                return BMPopupBox::ShowClientError(BMError::Error_WorldRaidFullUnitSlot);
            SendReadyReq(true);
        });
        readyReleaseBtn->OnPress().ThrottleFirst(throttleTime).Subscribe(this, [this] {
            // Once the time is up a guest can't take his ready mark back, or he would hold up the
            // start that the countdown is working towards.
            if (!isTimeOut)
                SendReadyReq(false);
        });
        // Needs no throttle: while one start is under way, the guard in InGameStart holds back the
        // next.
        startBtn->OnPress().Subscribe(this, [this] { InGameStart(); });
    }

    void FollowRoom()
    {
        const auto refresh = [this] { UpdateRoomInfo(); };
        MatchServer::OnWorldRaidGameRoomReadyAck().Merge(MatchServer::OnWorldRaidGameRoomReadyNot()).Subscribe(this, refresh);
        MatchServer::OnWorldRaidRoomInfoNot().Subscribe(this, refresh);
        MatchServer::OnWorldRaidGameRoomStartNot().First().Subscribe(this, [this] { OpenBattle(); });
        // A change of scene has failed, and there is no way back.
        BMScene::OnLoadScene().Subscribe(this, [this] { leaving = Run(Leave([this] { OpenBattle(); })); });
        RaidRoom::FollowPresence(this, refresh);

        // The match server is told to free the place at once, but the scene changes only when
        // Leave finds no message open.
        GameServer::OnWorldRaidGameStartAck().Where([](std::int32_t error) { return error != 0; }).Subscribe(this, [this] {
            MatchServer::LeaveWorldRaidRoomReq(BMUserInfo::State().AccountID, Info().RoomIndex());
            leaving = Run(Leave(BMScene::PreScene));
        });
        GameServer::OnLogin().Where([](std::int32_t error) { return error == 0; }).Subscribe(this, [this] {
            leaving = Run(Rejoin());
        });
        // This doesn't reconnect by itself. It logs in to the game server again, and the success
        // of that login runs Rejoin through the subscription above.
        Match().OnLinkLost().Subscribe(this, [] { Game().LogInAnew(); });
    }

    void UpdateRoomInfo()
    {
        // A place without a player passes null, on which the strip hides itself.
        for (const auto& strip : playerUI)
            strip->Init(Info().GetRoomUserInfo(ToInt(strip->player)));
        UpdateParties();
    }

    void UpdateReadyButton()
    {
        const bool isGuest = !Info().IsHost();
        const bool isReady = Info().IsReadyInGameRoom();
        startBtn->Object()->Show(!isGuest);
        // Both conditions bind only the button. The countdown calls InGameStart itself, whether or
        // not all are ready and the host's party is full.
        startBtn->SetUsable(!isGuest && Info().IsAllReadyInGameRoom() && IsPartyFull());
        readyBtn->Object()->Show(isGuest && !isReady);
        readyBtn->SetUsable(isGuest && !isReady && IsPartyFull());
        readyReleaseBtn->Object()->Show(isGuest && isReady);
        readyReleaseBtn->SetUsable(isGuest && isReady);
    }

    // Who has chosen nobody brings the heroes that the wait room has shown.
    BMUserInfo::WorldRaidParty PartyToBring() const
    {
        BMUserInfo::WorldRaidParty party{.partyInfo = Slots()};
        // A slot whose hero isn't found stays in partyInfo but adds nothing to unitInfo: 6 slots
        // with 4 heroes found give lists of 6 and 4.
        for (const auto& slot : party.partyInfo)
            if (const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID))
                party.unitInfo.push_back(hero);
        // One hero is enough to keep the party as it was chosen. With none, both lists are
        // replaced together, so that slots and heroes still match.
        return party.unitInfo.empty() ? BMUserInfo::MakeWorldRaidPartyInfo(Info().GetUnitTeam()) : party;
    }

    void SendReadyReq(bool isReady)
    {
        changing.Send([&] {
            const auto party = PartyToBring();
            MatchServer::WorldRaidGameRoomReadyReq(BMUserInfo::State().AccountID, Info().RoomIndex(), isReady, party.partyInfo,
                                                   party.unitInfo);
        });
    }

    void InGameStart()
    {
        // The host goes to the battle on the answer to his own request, the guests on the start
        // notice that FollowRoom waits for.
        changing.Send(
            this,
            [&] {
                const auto party = PartyToBring();
                MatchServer::WorldRaidGameRoomStartReq(BMUserInfo::State().AccountID, Info().RoomIndex(), party.partyInfo,
                                                       party.unitInfo);
            },
            MatchServer::OnWorldRaidGameRoomStartAck(), [this] { OpenBattle(); });
    }

    // The countdown ends here, or it would start once more while the battle is still being fetched.
    void OpenBattle()
    {
        countingDown.Stop();
        BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EWorldRaidMultyPlay, ContentsType::WorldRaid, Info().room->DungeonID),
                           {.stack = false, .refresh = true});
    }

    // Whoever is host when the time is up starts, and tries again until it works.
    Sequence CountDown()
    {
        // The servers' clock may be ahead of the one that this client knows.
        const DateTime end = std::min(Info().room->tmGameRoomJoinTime, BMUserInfo::GetTime()).AddSeconds(timeOutTime);
        // With 140 seconds, a player who joined at 12:00:00 and whose screen is up at 12:00:10 has
        // until 12:02:20. Loading the screen thus costs him 10 seconds, and players who joined
        // together end together.
        while (BMUserInfo::GetTime() < end) {
            const TimeSpan left = end - BMUserInfo::GetTime();
            remainTimeText->SetText(left.TotalSeconds() / 60, left.Seconds());
            co_await Seconds(1);
        }
        // Set before the first request below, so that a guest can't undo it with the release
        // button.
        isTimeOut = true;
        remainTimeText->SetText(0, 0);
        // With a delay of 2 seconds, a guest who isn't ready sends his mark 0, 4 and 8 seconds
        // after the end, and the host starts at 2, 6 and 10. The pause between leaves time for the
        // marks to arrive.
        for (;; co_await Seconds(forceGameStartDelay)) {
            if (!Info().IsHost() && !Info().IsReadyInGameRoom())
                SendReadyReq(true);
            co_await Seconds(forceGameStartDelay);
            // Asked after the pause and in each round, because the host may have dropped out and
            // another player taken his place.
            if (Info().IsHost())
                InGameStart();
        }
    }

    // The way back

    // As soon as the player has read what has gone wrong.
    Sequence Leave(std::function<void()> open)
    {
        // The frame in between lets a message or a scene change that began together with this call
        // show up in the check below.
        co_await NextFrame();
        co_await Until([] { return !BMPopupBox::CheckContainPopupbox("PopupboxConfirm"_popup) && !BMScene::isMoveScene(); });
        open();
    }

    Sequence Rejoin()
    {
        const auto openHub = [] { BMScene::LoadScene(SceneType::EMenu); };
        // The login that led here has just told the play state, so a player whose raid is over
        // goes to the hub without asking the match server.
        if (!IsInRoomOrBattle())
            co_return co_await Leave(openHub);
        // The old connection is dropped first, and the room is asked about only after the new one
        // has joined with result 0.
        Match().Disconnect();
        Match().Connect();
        if (co_await Next(Match().OnJoinEnded()) != 0)
            co_return co_await Leave(openHub);

        const BRPlayState& state = *BMUserInfo::State().brPlayState;
        MatchServer::CheckWorldRaidPlayStateReq(BMUserInfo::State().AccountID, state.RoomIndex);
        // A request that couldn't be sent gets no answer, so its failure is awaited too; otherwise
        // this would wait forever. Only 0 goes on.
        if (co_await Next(MatchServer::OnCheckWorldRaidPlayStateAck().Merge(Match().OnLastSentFailed())) != 0)
            co_return co_await Leave(openHub);

        // Read again from the player's state and not through the reference above, which may be out
        // of date after the wait.
        if (BMUserInfo::State().brPlayState->iPlayState == ToInt(MultyPlayState::ProcessPlaying))
            OpenBattle();
        else
            UpdateRoomInfo();
    }

    bool isTimeOut = false;
    // A failed scene change, a refused start and a new login all write to leaving, so that the
    // latest takes the place of the one before.
    RunSlot countingDown, leaving;
};
COMPONENT(WorldRaidPartyTeamSelectSceneInit)
