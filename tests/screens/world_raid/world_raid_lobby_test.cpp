/*
 * Plays the world raid's lobby through its buttons: raids alone, rooms made or joined with others,
 * and what becomes of a seat when the player turns away or the link fails. The fixture can hold
 * back replies, cut links and end the match server's sessions, which puts client and server at
 * odds for a while. Tests about rooms therefore compare the scene and worldRaidInfo on the client
 * with the room that the server itself keeps. The lobby needs the link to the match server before
 * its room buttons work.
 */
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/party_type.h"
#include "base/enums/rewards/collection_type.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "content/assets/asset_bundle.h"
#include "content/patch/asset_path.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/core/files.h"
#include "engine/platform/web_request.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/world_raid_rooms.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"
#include "sample/server/match/raid_rooms.h"
#include "support/mode_test.h"

using testing::AllOf;
using testing::Contains;
using testing::Not;
using enum SceneType;

namespace {

// The helpers bring about the states in which client and server differ; each test then checks that
// they agree again.
class WorldRaidLobby : public ModeTest {
protected:
    // The veteran has won the first raid, and so may join others there.
    void Enter()
    {
        // Starting from the world scene lets a test enter again after a battle or after its
        // possessions have changed.
        Go(EWorldScene);
        Press("WorldRaidBtn");
    }

    // The server has made it, and its reply is on its way.
    void AskForRoom()
    {
        Enter();
        Press("PartyPlayBtn");
        Press("PartyPlayRoomCreateBtn");
        // The delay starts only now, so the way to the button is not slowed. After 0.2 of the 1.5
        // seconds the server has the room while the client knows nothing of it. The delay stays
        // set for the test that follows.
        servers.DelayReplies(1.5);
        SimulatedInput::TapNamed("CreateRoomBtn");
        Pass(0.2);
        EXPECT_TRUE(HasRoom());
    }

    void SignOutOfMatchServer()
    {
        OnServer([] {
            // A copy, so the loop stays valid even if signing somebody out changes the realm's own
            // list. Sessions of other services are kept, so the player remains logged in to the
            // game server.
            const auto visitors = Server::Transaction::Current().realm.visitors;
            for (const auto& visitor :
                 Filtered(visitors, [](const auto& each) { return each.service == Server::Service::Match; }))
                visitor->SignOut();
        });
    }

    // For so long that the player is told.
    void LoseMatchServer()
    {
        // Out of reach first, or the client could link itself again at once. The servers stay so
        // afterwards, and the caller has to make them reachable again.
        servers.SetReachable(false);
        SignOutOfMatchServer();
        Pass(20);
        Settle();
        // Closes the message about the lost link, so that the caller's next press meets the screen
        // below.
        PressBack();
        ASSERT_FALSE(IsConnectedToWorldRaid());
    }

    // Asks the server, because a seat that the client has given up or never heard of would not
    // show in the client's state.
    bool HasRoom()
    {
        bool has = false;
        OnServer([&] { has = bool(Server::RaidRoomOf(Server::AccountID())); });
        return has;
    }
};

TEST_F(WorldRaidLobby, WithoutAVictoryOnlyTheFirstRaidIsOpen)
{
    // Takes back the veteran's victory, without which playing in a party is refused with a
    // message.
    Arrange([] { Server::SetCounter(CollectionType::WorldRaidMaxKillCount, 1, -1, 1); });
    Enter();
    Press("PartyPlayBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    PressBack();

    Press("SinglePlayBtn");
    EXPECT_THAT(ShownTexts(), Contains("Challenge"));
    Press("SimpleObj");
    EXPECT_THAT(ShownTexts(), AllOf(Contains("Locked"), Not(Contains("Challenge")))) << "one raid at a time is unfolded";
    Press("PlayBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    PressBack();
    // Each step back undoes one level: the first closed the message, this one leads from the raids
    // to the play menu, and the next leaves the lobby.
    PressBack();
    EXPECT_TRUE(Named("PlayMenuObj")->IsShown());
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldScene);
}

TEST_F(WorldRaidLobby, EachRaidPromisesWhatItPays)
{
    const auto contents = [](const auto& rows) {
        // A multiset ignores the order of the rows but counts equal ones: two rows with the same
        // amounts on one side need two on the other.
        std::multiset<std::tuple<std::int32_t, std::int32_t, std::int32_t, std::int32_t>> amounts;
        for (const auto& row : rows)
            amounts.emplace(row->resource_type1, row->resource_type2, row->resource_type3, row->val_1);
        return amounts;
    };
    for (const auto& raid : BMContents::GetWorldRaidDungeonList())
        EXPECT_EQ(contents(raid->FixedReward()), contents(BMContents::GetWorldRaidDungeonRewardList(raid->DungeonID())))
            << raid->DungeonID();
}

TEST_F(WorldRaidLobby, ARaidWonAloneOpensTheNextOne)
{
    Enter();
    const std::int64_t tickets = BMUserInfo::GetResourceValue(ResourceType::WorldRaidTicket);
    for (const auto* button : {"SinglePlayBtn", "PlayBtn", "AutoOff", "GameStartBtn"})
        Press(button);
    PlayToResult();
    // One ticket is gone after the battle is won.
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::WorldRaidTicket), tickets - 1);
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidMain);
    EXPECT_THAT(ShownTexts(), Contains("Daily rewards 1/3"));
    ExpectStoreMatchesAccount();

    // A day later the count of daily rewards starts again at 0, while the raid opened by the
    // victory stays open and is the one selected.
    Advance(TimeSpan::FromDays(1));
    Enter();
    EXPECT_THAT(ShownTexts(), Contains("Daily rewards 0/3"));
    Press("SinglePlayBtn");
    Press("PlayBtn");
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 50301);

    // Visits a stage select of another mode on top of the team screen; coming back must not leave
    // that mode's dungeon selected.
    Go(EDimentionGapStageSelect);
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidSingleTeamSetting);
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 50301) << "a team screen keeps its dungeon";
}

TEST_F(WorldRaidLobby, ASoloRaidNeedsNoTicketAndEmptiesThePlacesThatOnlyRoomsHave)
{
    Arrange([] {
        Server::Pay(ResourceType::WorldRaidTicket, -1, BMUserInfo::GetResourceValue(ResourceType::WorldRaidTicket));
        // The hero added below must not stand in the raid's team already, or he would hold two
        // places in it.
        const auto isFree = [](const BRUnitInfo& hero) {
            return !FindBy(BMUserInfo::GetPartyInfo(PartyType::WorldRaid), &BRPartyInfo::UnitUID, hero.UID);
        };
        const auto spare = FindFirst(BMUserInfo::GetUnitList(), isFree);
        BMUserInfo::AddParty(Ref<BRPartyInfo>::Of({ToInt(PartyType::WorldRaid), ToInt(EUnitPosition::EBack_3), spare->UID}),
                             /*update=*/false);
    });
    Enter();
    for (const auto* button : {"SinglePlayBtn", "PlayBtn", "GameStartBtn"})
        Press(button);
    // Without a ticket the start button first asks. Nothing may be sent until the answer, and "No"
    // goes on without the ticket instead of calling the raid off.
    EXPECT_THAT(TakeRequests(), Not(Contains("WorldRaidGameStartReq")));
    Press("No");
    PlayToControl();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidSinglePlay);
    // The hero put on EBack_3 is no longer counted, so four remain for the raid alone.
    EXPECT_EQ(BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::WorldRaid)).size(), 4u);
    ExpectStoreMatchesAccount();
}

TEST_F(WorldRaidLobby, EveryWayIntoARoomLeadsToTheWaitRoom)
{
    Enter();
    using enum WorldRaidOpenType;
    // Each list holds the buttons pressed in turn after the party menu is open; the last one sends
    // the request and names the case in a failure.
    const std::vector<const char*> quickly{"PratyPlayQuickJoinBtn"}, byTheList{"JoinBtn"},
        anew{"PartyPlayRoomCreateBtn", "CreateRoomBtn"},
        privately{"PartyPlayRoomCreateBtn", "RoomOpenPrivateToggle", "CreateRoomBtn"};
    for (const auto& [buttons, type] : {std::pair{quickly, Public}, {byTheList, Public}, {anew, Public}, {privately, Private}}) {
        // Goes back to the lobby in each round, so that every way starts outside the room of the
        // round before.
        Go(EWorldRaidMain);
        Press("PartyPlayBtn");
        for (const auto* button : buttons)
            Press(button);
        EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting) << buttons.back();
        const auto room = BMUserInfo::State().worldRaidInfo->room;
        // The client's scene alone would not prove the seat, so the index is compared with that of
        // the room in which the server has the player.
        OnServer([&] { EXPECT_EQ(Server::RaidRoomOf(BMUserInfo::State().AccountID)->info->RoomIndex, room->RoomIndex); });
        EXPECT_EQ(room->RoomOpenType, ToInt(type));
    }
}

TEST_F(WorldRaidLobby, ARefusedRoomCanBeTriedAgain)
{
    Enter();
    Press("PartyPlayBtn");
    Press("PartyPlayRoomCreateBtn");
    TakeRequests();
    RefuseNext("CreateWorldRaidRoomReq");
    Press("CreateRoomBtn");
    PressBack();
    // A refusal must release the button again, or the player could not repeat the request without
    // opening the popup anew.
    EXPECT_TRUE(Named("CreateRoomBtn")->Get<Button>()->IsUsable());

    // The list no longer shows a room that was full.
    PressBack();
    // After a refused join the client has to ask for the list again, as the one shown is out of
    // date.
    RefuseNext("JoinWorldRaidRoomReq");
    Press("JoinBtn");
    EXPECT_THAT(TakeRequests(), Contains("GetWorldRaidRoomListReq"));
}

TEST_F(WorldRaidLobby, ARoomCostsGoldAndATicketButMayBeEnteredWithoutTheTicket)
{
    // Builds the step that empties one resource. The inner lambda keeps the type by value, since
    // it runs after the outer call has ended, and it reads the balance only then.
    const auto leave = [](ResourceType type) { return [type] { Server::Pay(type, -1, BMUserInfo::GetResourceValue(type)); }; };
    Arrange(leave(ResourceType::WorldRaidTicket));
    Enter();
    Press("PartyPlayBtn");
    TakeRequests();
    Press("PratyPlayQuickJoinBtn");
    // The missing ticket leads to a question, and the join is sent only after "No". Missing gold,
    // further down, stops it altogether.
    ASSERT_TRUE(IsOpen("PopupboxYesNo"_popup));
    EXPECT_THAT(TakeRequests(), Not(Contains("JoinWorldRaidRoomReq")));
    Press("No");
    EXPECT_THAT(TakeRequests(), Contains("JoinWorldRaidRoomReq"));

    Arrange(leave(ResourceType::Gold));
    Enter();
    Press("PartyPlayBtn");
    Press("JoinBtn");
    EXPECT_GT(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_THAT(TakeRequests(), Not(Contains("JoinWorldRaidRoomReq")));
}

TEST_F(WorldRaidLobby, OneRoomIsEnteredAtATimeAndWhoTurnsToSomethingElseIsInNone)
{
    AskForRoom();
    // Closing the popups stands for turning to something else while the reply is still under way.
    // Two seconds cover its delay of 1.5, so the late seat arrives and has to be given back.
    BMPopupBox::CloseAllPopupBox();
    Pass(2);
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidMain);
    EXPECT_FALSE(HasRoom());
    EXPECT_TRUE(BMUserInfo::State().worldRaidInfo->IsSinglePlay());

    TakeRequests();
    // The replies are still held back for 1.5 seconds. The taps come at 0, 0.4 and 0.8, so the
    // second and third fall while the first is unanswered and must send nothing.
    for (const char* button : {"PratyPlayQuickJoinBtn", "JoinBtn", "PratyPlayQuickJoinBtn"}) {
        SimulatedInput::TapNamed(button);
        Pass(0.4);
    }
    Pass(2);
    Settle();
    EXPECT_EQ(std::ranges::count(TakeRequests(), "JoinWorldRaidRoomReq"), 1);
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
}

TEST_F(WorldRaidLobby, WhoTurnsBackWhileHeJoinsIsInNoRoom)
{
    Enter();
    Press("PartyPlayBtn");
    servers.DelayReplies(2);
    SimulatedInput::TapNamed("JoinBtn");
    // Escape comes at half a second, well before the reply at two. The three seconds after it let
    // the seat arrive and be returned.
    Pass(0.5);
    SimulatedInput::PressKey(Key::Escape);
    Pass(3);
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidMain);
    EXPECT_FALSE(HasRoom());
}

TEST_F(WorldRaidLobby, ARoomThatIsPressedWithoutALinkMakesItAnew)
{
    Enter();
    Press("PartyPlayBtn");
    LoseMatchServer();
    // Three presses do three things: this one fails with a message, the next makes the link, and
    // the third joins.
    Press("JoinBtn");
    PressBack();
    servers.SetReachable(true);
    Press("JoinBtn");
    EXPECT_TRUE(IsConnectedToWorldRaid());
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidMain) << "no earlier press joins by itself";
    Press("JoinBtn");
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
}

TEST_F(WorldRaidLobby, ARoomCanBeOpenedAlsoIfTheLinkHasFailedMeanwhile)
{
    Enter();
    Press("PartyPlayBtn");
    // The popup is open before the link fails. Unlike a press on a room in the list, its button
    // makes the link and then the room in a single press.
    Press("PartyPlayRoomCreateBtn");
    LoseMatchServer();
    servers.SetReachable(true);
    Press("CreateRoomBtn");
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
}

TEST_F(WorldRaidLobby, ASeatThatABrokenLinkBringsLateIsGivenUp)
{
    AskForRoom();
    // The reply is lost with the link while the server still holds the seat. The delay is lifted
    // for the new link, and ten seconds leave time to make it.
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidMain);
    EXPECT_FALSE(HasRoom());
}

TEST_F(WorldRaidLobby, ARoomThatCanNotBeShownKeepsNoSeat)
{
    Go(EWorldScene);
    ConnectToWorldRaid(&lifetime);
    Settle();
    const std::string pack = BMScene::GetSceneAssetBundleName(EWorldRaidPartyMatchSetting);
    // All three are needed: the pack is dropped from memory, deleted from the disk and kept from
    // being downloaded again. The scene then cannot be loaded although the server grants the room.
    BMAssetBundle::Unload(pack);
    Files::Delete(BMAssetPath::downloadTargetAssetBundle() + pack);
    WebRequest::SetStandIn([](const std::string&) { return std::nullopt; });
    EnterWorldRaidRoom(&lifetime, [] { CreateWorldRaidRoom(1, WorldRaidOpenType::Public); });
    Settle();
    EXPECT_THAT(TakeErrors(), Contains(testing::HasSubstr(BMScene::GetSceneName(EWorldRaidPartyMatchSetting))));
    EXPECT_EQ(BMScene::CurrentScene(), EWorldScene);
    // The room was made before the scene failed, so it has to be left again, and the client must
    // count as playing alone.
    EXPECT_FALSE(HasRoom());
    EXPECT_TRUE(BMUserInfo::State().worldRaidInfo->IsSinglePlay());
}

TEST_F(WorldRaidLobby, ItsButtonsWaitForTheMatchServerWhichIsConnectedAnewWhenItsLinkIsLost)
{
    Enter();
    // Holds the match server's answer back, so that the buttons can be seen in the state before
    // the link stands.
    servers.DelayReplies(1000);
    SimulatedInput::TapNamed("PartyPlayBtn");
    Pass(1);
    EXPECT_FALSE(Named("PratyPlayQuickJoinBtn")->Get<Button>()->IsUsable());
    servers.DelayReplies(0);
    Settle();
    EXPECT_TRUE(Named("PratyPlayQuickJoinBtn")->Get<Button>()->IsUsable());
    EXPECT_TRUE(Named("JoinBtn"));

    // Here the servers stay within reach, unlike in LoseMatchServer, so the client links itself
    // again without a press by the player.
    SignOutOfMatchServer();
    Pass(8);
    Settle();
    EXPECT_TRUE(Named("PratyPlayQuickJoinBtn")->Get<Button>()->IsUsable());
    TakeRequests();
    // A new login to the game server must also renew the list of rooms.
    BRNetGameServer::Instance().LogInAnew();
    Settle();
    EXPECT_THAT(TakeRequests(), Contains("GetWorldRaidRoomListReq"));
}

} // namespace
