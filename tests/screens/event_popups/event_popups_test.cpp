/*
 * Plays through the popups of the events that are reached from the hub: the fiesta with its daily
 * missions, prize and hunt, and the relay with its legs. Progress is made on the server or by
 * moving the clock, then fetched, and the popups are judged by their badges, locks and buttons.
 * Claims are checked twice over, by what the player then holds and by whether the server agrees.
 * Most popups here are opened from the menu scene, so a test goes there first.
 */
#include "base/records/events/br_attendance_mission_event.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/scroll_area.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/missions.h"
#include "net/protocol/game/session.h"
#include "sample/server/core/handler.h"
#include "screens/event_popups/day_missions.h"
#include "support/piece_test.h"
#include "widgets/missions/mission_scroll_view.h"

using enum ResourceType;

namespace {

// A resource type given by its number, for which the enum has no name used here; hence the cast in
// LanternsHeld.
constexpr std::int32_t Lanterns = 135;
// The second key of UnitPieces, so the prize is counted in pieces of this unit.
constexpr std::int32_t Prize = 13;

class EventPopups : public PieceTest {
protected:
    // Expects the menu scene to be the current one. Popups left open would cover the icon, so they
    // are closed first, and the second at the end gives the new one time to load.
    void OpenFromHub(std::string_view door)
    {
        BMPopupBox::CloseAllPopupBox();
        Settle();
        Press(fmt::format("{}/IconBtn", door));
        Pass(1);
    }

    static bool HasBadge(std::string_view tab) { return Scene::Root().FindBelow(tab)->Find("Alarm")->IsShown(); }
    static std::int64_t LanternsHeld() { return BMUserInfo::GetResourceValue(ResourceType{Lanterns}); }

    // By the server, as if the player had done what it asks for.
    void Finish(std::int32_t missionID)
    {
        OnServer([=] {
            const auto record = BMUserInfo::GetMission(missionID);
            // Progress is measured from StartCollectionValue, so lowering the start raises the
            // progress. With a clear value of 5 and a start of 20 the start becomes 15, and a
            // count that stood at 20 now makes 5. The client learns of it through the Refresh.
            record->StartCollectionValue -= BMMission::GetMissionInfo(missionID)->CheckMissionProgress(0).clear;
        });
        Refresh();
    }
};

TEST_F(EventPopups, TheFiestasMissionsPayForItsPrize)
{
    Go(SceneType::EMenu);
    OpenFromHub("Fiesta");
    EXPECT_TRUE(HasBadge("Day1"));
    EXPECT_FALSE(IsShown("ReceiveRewardBtn"));

    // The account is on its third day. The press on a later one must bring a message and leave the
    // third chosen.
    Press("Day5");
    ExpectMessage();
    EXPECT_TRUE(Scene::Root().FindBelow("Day3")->Get<Toggle>()->IsOn()) << "a day ahead stays closed";

    Press("Day1");
    const auto before = LanternsHeld();
    // The refused claim must not mark the mission as received, so the same button has to work
    // again afterwards.
    RefuseNext("GetMissionRewardReq");
    Press("ClearObj/ReceiveBtn");
    ExpectMessage();
    TakeRequests();
    Press("ClearObj/ReceiveBtn");
    // One claim sends one request; the refused one was taken off the list before.
    EXPECT_EQ(std::ranges::count(TakeRequests(), "GetMissionRewardReq"), 1);
    Press("Collect");
    EXPECT_EQ(LanternsHeld(), before + 15);
    EXPECT_FALSE(HasBadge("Day1"));

    // The prize costs 300 Lanterns. They are granted on top of the 15 just earned, so after the
    // purchase the 15 are left.
    OnServer([] { Server::Grant(Lanterns, -1, 300); });
    Refresh();
    const auto pieces = Held(UnitPieces, Prize);
    Press("ReceiveRewardBtn");
    Press("Collect");
    EXPECT_EQ(Held(UnitPieces, Prize), pieces + 30);
    EXPECT_EQ(LanternsHeld(), before + 15);
    EXPECT_FALSE(IsShown("ReceiveRewardBtn"));
    ExpectStoreMatchesAccount();
}

TEST_F(EventPopups, AFiestasDayOpensWithEachVisitAndItsNextRunBeginsAnew)
{
    const auto days = [] { return BMUserInfo::State().AttendanceMissionEvent->AttendanceCount; };
    ASSERT_EQ(days(), 3);
    EXPECT_FALSE(BMUserInfo::GetMission(1041));
    Advance(TimeSpan::FromDays(1));
    Refresh();
    EXPECT_EQ(days(), 4);
    // This mission belongs to the fourth day and did not exist on the third. What was received
    // earlier stays received.
    EXPECT_TRUE(BMUserInfo::GetMission(1041));
    EXPECT_TRUE(BMUserInfo::GetMission(1001)->IsReceived);

    // Far enough to leave the present run behind. The count starts at 1 again and the mission
    // received before is open once more.
    Advance(TimeSpan::FromDays(40));
    GameServer::CheckEventInfoReq();
    Settle();
    EXPECT_EQ(days(), 1);
    EXPECT_FALSE(BMUserInfo::GetMission(1001)->IsReceived);
    ExpectStoreMatchesAccount();
}

TEST_F(EventPopups, TheOpenListOfAllMissionsGetsThoseOfTheNextDay)
{
    Go(SceneType::EMenu);
    Open("PopupboxMission"_popup, PopupBoxArg::empty);
    // Taken before the day changes, so that the comparison proves the list has grown and the open
    // popup has followed it.
    const auto before = Shown<MissionScrollView>()->item.size();
    Advance(TimeSpan::FromDays(1));
    GameServer::CheckEventInfoReq();
    Settle();
    EXPECT_GT(BMUserInfo::State().MissionInfo.size(), before);
    EXPECT_EQ(Shown<MissionScrollView>()->item.size(), BMUserInfo::State().MissionInfo.size());
}

TEST_F(EventPopups, AFiestaWhosePrizeIsNotOnSaleShowsItsMissionsAlone)
{
    Go(SceneType::EMenu);
    // Takes the prize off sale in the client's own record. It must happen before the popup opens,
    // which then leaves out everything about the prize.
    BMUserInfo::GetShopInfo(7501)->info->GoodsUID = -1;
    OpenFromHub("Fiesta");
    EXPECT_FALSE(IsShown("SummonSummary"));
    EXPECT_FALSE(IsShown("ReceiveRewardBtn"));
    EXPECT_TRUE(IsShown("DescText"));
}

TEST_F(EventPopups, TheHuntIsEnteredWithATicketOrWithOneThatIsBought)
{
    Arrange([] { Server::Holding(EventDungeonTicket)->Value1 = 0; });
    // With this flag set the menu opens the fiesta popup by itself, on the page of the hunt.
    BMUserInfo::State().openFiestaEventPopupbox = true; // as a hunt leaves it
    Go(SceneType::EMenu);
    Pass(1);
    EXPECT_TRUE(IsShown("MoveToMissionBtn"));
    EXPECT_FALSE(IsShown("MoveToDungeonBtn"));
    EXPECT_FALSE(IsShown("Hell")) << "three dungeons run";

    Press("Hard");
    // Without a ticket the start leads to a question and on to the purchase. The bought ticket is
    // then used in a second visit.
    Press("StartDungeonBtn");
    Press("Yes");
    Press("BuyBtn");
    EXPECT_EQ(Held(EventDungeonTicket), 1);
    BMPopupBox::CloseAllPopupBox();
    Settle();
    OpenFromHub("Fiesta");
    Press("MoveToDungeonBtn");
    Pass(1);
    Press("Hard");
    Press("StartDungeonBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EEventDungeonTeamSetting);
    // Three dungeons run and Hard is the last of them, hence back().
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, BMEvent::GetFiestaEventDungeonIDList().back());
}

TEST_F(EventPopups, ALegOfTheRelayIsClaimedAfterTheOneBefore)
{
    // Completes the third leg ahead of the second, so it shows a badge and a lock at once, and its
    // claim button must send nothing.
    Finish(8207);
    Go(SceneType::EMenu);
    OpenFromHub("Relay");
    Press("Leg3");
    EXPECT_TRUE(IsShown("LockObj"));
    EXPECT_TRUE(HasBadge("Leg3"));
    TakeRequests();
    Press("ClearObj/ReceiveBtn");
    EXPECT_TRUE(TakeRequests().empty());
    // Goes past the popup, which would not send this, to show that the server refuses it as well.
    GameServer::GetMissionRewardReq({8207}, true);
    Settle();
    EXPECT_NE(TakeRefusal(), 0) << "the server keeps the order too";
    ExpectMessage();

    for (const std::int32_t missionID : {8204, 8206})
        Finish(missionID);
    Press("Leg2");
    EXPECT_FALSE(IsShown("LockObj"));
    // The second leg has three missions, and its successor unlocks after all three are claimed.
    for (int i = 0; i < 3; ++i) {
        Press("ClearObj/ReceiveBtn");
        Press("Collect");
    }
    Press("Leg3");
    EXPECT_FALSE(IsShown("LockObj"));
    Press("ClearObj/ReceiveBtn");
    Press("Collect");
    EXPECT_TRUE(BMUserInfo::GetMission(8207)->IsReceived);
    ExpectStoreMatchesAccount();
}

} // namespace
