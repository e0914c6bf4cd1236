/*
 * Tests what running events do: when they count as running, how their text arguments are read,
 * what they lock or offer, and which popups were already seen today. StartEvent adds an event to
 * the player's list, and the rules then search that list, so events started earlier in a test
 * still take part later on. Time is the server's, and tests move it by hand or shift an event's
 * bounds around it. The SeenEvents fixture adds a save file that is written, reloaded after a
 * relaunch and fed with damaged text.
 */
#include "account/auth.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_attendance_event.h"
#include "base/records/events/br_attendance_event2.h"
#include "base/records/events/br_event_info.h"
#include "base/records/summons/br_gacha_summon_free_event.h"
#include "base/records/summons/br_select_gacha.h"
#include "content/rows/resource_rows.h"
#include "data/player/offers/events.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/hero_pass_events.h"
#include "data/rules/events/locks.h"
#include "data/rules/events/seen_events.h"
#include "data/rules/events/summon_events.h"
#include "engine/core/date_time.h"
#include "engine/core/files.h"

namespace {

using namespace BMEvent;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

using EventsTest = ContentRulesTest;

TEST_F(EventsTest, AnEventRunsStrictlyBetweenItsStartAndItsEnd)
{
    const auto event = StartEvent(8001);
    const DateTime now = BMUserInfo::GetTime();
    struct Case {
        std::int32_t start, end;
        bool runs;
    };
    // Offsets in seconds from now. {0, 1} puts now exactly on the start and {-1, 0} exactly on the
    // end, and neither counts as running.
    for (const auto& [start, end, runs] : {Case{-1, 1, true}, {0, 1, false}, {-1, 0, false}, {1, 2, false}}) {
        event->tmStart = now.AddSeconds(start);
        event->tmEnd = now.AddSeconds(end);
        EXPECT_EQ(CheckGuildLockEvent(), runs) << start << " to " << end;
    }

    // The last case left the event running from one to two seconds ahead, so it is met only if the
    // rule reads the time set here.
    BMUserInfo::SetCurrentTime(now.AddSeconds(1.5));
    EXPECT_TRUE(CheckGuildLockEvent()) << "the server's time counts, not the device's";
}

TEST_F(EventsTest, PopupsAndNoticesAddressDevices)
{
    // The events get the UIDs 1 to 5 in this order. Device 20 is the player's own here and -1
    // means all, even with blanks around it; an empty text or a word addresses nobody.
    for (const char* device : {"20", "10", "", "all", " -1 "})
        StartEvent(1002, {device});
    EXPECT_THAT(ColumnOf(TryGetEventTime(EEVENT::EVENT_ID_1002), &BREventInfo::UID), ElementsAre(1, 5));

    // This notice is for device 10. The next one has the right device but a last argument of 0, so
    // neither is shown.
    StartEvent(1001, {"", "other phones", "10", "", "1"});
    StartEvent(1001, {"", "switched off", "20", "", "0"});
    EXPECT_EQ(TryGetEventChatNotice(), std::nullopt);
    // An unreadable device does not shut a notice out, unlike a popup. As the first text is empty,
    // the second one is taken.
    StartEvent(1001, {"", "", "unreadable", "second text", "1"});
    EXPECT_EQ(TryGetEventChatNotice(), "second text");
}

TEST_F(EventsTest, ArgumentsAreReadByTheirRules)
{
    EXPECT_THAT(StringToList("3, 7,-12"), ElementsAre(3, 7, -12));
    // One bad entry voids the whole list, so a caller gets all the numbers or none. The last text
    // is a number too large for 32 bits.
    for (const char* unreadable : {"", "3,x", "3,,4", "3]", "99999999999"})
        EXPECT_THAT(StringToList(unreadable), IsEmpty()) << unreadable;

    StartEvent(5006, {"", "1"});
    // This list is read entry by entry: the blank, the x and the -1 drop out, while 10 and 12
    // stay.
    StartEvent(5006, {"", "10, ,x,-1, 12"});
    EXPECT_THAT(GetRelayPackageEventGoodsIDList(), ElementsAre(10, 12));

    // The argument is read like the inside of a quoted list, so the third text gives two words.
    // The stray quote in the last one spoils that event alone, not the words of the others.
    for (const char* words : {"one", "", R"(two","three)", R"(bro"ken)"})
        StartEvent(1016, {words});
    EXPECT_THAT(GetEventSlang(), ElementsAre("one", "two", "three"));
}

TEST_F(EventsTest, LocksJoinTheirListsAndCloseFromAStageOn)
{
    StartEvent(8000, {"9", "1,2"});
    StartEvent(8000, {"", "2,3"});
    StartEvent(8017, {"5,6"});
    StartEvent(8017, {"6"});
    // Unit locks are joined as they come, so the 2 named by both events appears twice. The 8017
    // list below holds its repeated 6 once.
    EXPECT_THAT(CheckUnitLockEvent(), ElementsAre(1, 2, 2, 3));
    EXPECT_THAT(CheckUnitLockEventArg1(), ElementsAre(9));
    EXPECT_THAT(CheckExclusiveLookLockEvent(), ElementsAre(5, 6));

    // The third argument is the first closed stage: 4 stays open and 5 is closed. The second must
    // match as well, so 0 instead of 1 leaves stage 5 open.
    StartEvent(8002, {"13", "1", "5"});
    EXPECT_FALSE(CheckDungeonLockEvent(ContentsType::HardDungeon, 1, 4));
    EXPECT_TRUE(CheckDungeonLockEvent(ContentsType::HardDungeon, 1, 5));
    EXPECT_FALSE(CheckDungeonLockEvent(ContentsType::HardDungeon, 0, 5));

    StartEvent(8003, {"1", "1"});
    // With an unreadable stage the lock covers the whole group 2, while group 1, locked from a
    // stage on, does not count as locked as a group.
    StartEvent(8003, {"2", "unreadable"});
    EXPECT_TRUE(CheckOrdealDungeonLockEvent(1, 1));
    EXPECT_FALSE(CheckOrdealDungeonGroupLockEvent(1));
    EXPECT_TRUE(CheckOrdealDungeonGroupLockEvent(2));
}

TEST_F(EventsTest, ALevelCapBelowOneIsNoCap)
{
    const auto event = StartEvent(5022, {"40"});
    EXPECT_EQ(CheckTagArenaMaxLevel5022(), 40);
    // Unreadable text must give no value at all, for a cap of 0 would shut every hero out.
    event->Arg1 = "forty";
    EXPECT_EQ(CheckTagArenaMaxLevel5022(), std::nullopt);
}

TEST_F(EventsTest, SelectSummonsFollowTheEventsOnceOpenedAndUntilUsed)
{
    // Asks afresh on each call, because the steps below change the answer.
    const auto ids = [] { return ColumnOf(GetHeroGachaEventInfo(), &HeroGachaEventInfo::gachaID); };
    StartEvent(103, {"3", "2", "1", "77", "4", "8,9", "5", "30"});
    // The unreadable ID does not remove this event from the list; it appears there with the ID 0.
    StartEvent(103, {"x"});
    EXPECT_THAT(ids(), ElementsAre(3, 0));
    EXPECT_EQ(GetChoiceCubeSummonMaxCount(3), 30);
    EXPECT_THAT(GetHeroGachaEventInfo().front()->stringInfo, ElementsAre(8, 9));

    // Clearing dungeon 3 opens summon 101, which is placed after those that come from events.
    Clear({3});
    EXPECT_THAT(ids(), ElementsAre(3, 0, 101));
    EXPECT_THAT(GetHeroGachaEventInfo().back()->stringInfo, SizeIs(2));

    // A record of use takes 101 away again, while the entries from events stay.
    BMUserInfo::State().selectGachaList.push_back(Ref<BRSelectGacha>::Of({.GachaID = 101}));
    EXPECT_THAT(ids(), ElementsAre(3, 0));
}

TEST_F(EventsTest, AFreeSummonIsGivenOncePerEvent)
{
    auto& player = BMUserInfo::State();
    StartEvent(5019, {"2,3"});
    EXPECT_FALSE(CheckEventEnable5019(1));
    // -1 stands for all summons, so summon 1 is now covered although the first event names just 2
    // and 3.
    StartEvent(5019, {"-1"});
    EXPECT_TRUE(CheckEventEnable5019(1));

    // The request falls within the event's time, so the free summon counts as taken.
    player.gachaSummonFreeEvent->ReqTime = BMUserInfo::GetTime();
    EXPECT_FALSE(CheckEventEnable5019(1));
}

TEST_F(EventsTest, AHeroPassCountsInThePlayersSeason)
{
    const auto season = BMUserInfo::GetHeroPass2Season(1);
    // This event is running but names the season after the player's, so it gives no pass and the
    // end time stays at its default.
    StartEvent(5018, {std::to_string(season + 1), "1", "700"});
    EXPECT_FALSE(AnyActiveHeroPass2Event());
    EXPECT_EQ(GetHeroPass2EndTime(1), DateTime());

    const auto first = StartEvent(5018, {std::to_string(season), "1", "no goods"});
    // Both events count, so pass type 1 is listed twice. The end time comes from the first of
    // them, a day earlier, but its goods are unreadable, so the ticket comes from this one.
    StartEvent(5018, {std::to_string(season), "1", "800"})->tmEnd = first->tmEnd.AddDays(1);
    EXPECT_THAT(GetHeroPass2PassTypes(), ElementsAre(1, 1));
    EXPECT_EQ(GetHeroPass2EndTime(1), first->tmEnd);
    EXPECT_EQ(GetHeroPass2PremiumTicketGoodsUID(1), 800);
}

TEST_F(EventsTest, TheWorldArenaOpensInTodaysHours)
{
    // Today is a Wednesday, the fourth day.
    StartEvent(7000, {"3"});
    // Ends exactly now, so it no longer runs but still belongs to today's hours. That is why one
    // event is listed while the arena is closed.
    StartEvent(7000, {"4"})->tmEnd = BMUserInfo::GetTime();
    EXPECT_THAT(TryGetWorldArenaEventTimeOnToday(), SizeIs(1));
    EXPECT_FALSE(CheckWorldArenaEventTime());

    StartEvent(7000, {"4"});
    EXPECT_TRUE(CheckWorldArenaEventTime());
}

TEST_F(EventsTest, TheSevenDayAlarmNeedsItsEventAndAnUnclaimedDay)
{
    const auto attendance = BMUserInfo::GetAttendanceEvent2Info();
    attendance->AttendanceCount = 3;
    attendance->RewardCount = 2;
    // Two of three days are claimed, so an alarm would be due, but the event is not running yet.
    EXPECT_FALSE(GetIsSevenDayEventAlram());
    StartEvent(1009);
    EXPECT_TRUE(GetIsSevenDayEventAlram());
    attendance->RewardCount = 3;
    EXPECT_FALSE(GetIsSevenDayEventAlram());
}

TEST_F(EventsTest, TheFourDayAlarmEndsWithTheLastDayOfTheTable)
{
    BMAuth::Unsaved().selectNationID = 10;
    const auto event = StartEvent(1003);
    EXPECT_FALSE(GetIsForeDayEventAlram()) << "the player takes no part";

    const auto attendance = Ref<BRAttendanceEvent>::Of({.tmStartEvent = event->tmStart, .tmEndEvent = event->tmEnd});
    BMUserInfo::AddEventAttendance(attendance);
    struct Case {
        std::int32_t attended, claimed;
        bool alarm;
    };
    // In {6, 4} two days look unclaimed, but the table ends with day 4, so there is nothing left
    // to claim. In {6, 3} day 4 is still open and the alarm stays on.
    for (const auto& [attended, claimed, alarm] : {Case{2, 2, false}, {6, 4, false}, {2, 1, true}, {6, 3, true}}) {
        attendance->AttendanceCount = attended;
        attendance->RewardCount = claimed;
        EXPECT_EQ(GetIsForeDayEventAlram(), alarm) << claimed << " of " << attended;
    }

    // The last case left the alarm on, so the change to false comes from the missing event alone.
    vecEventInfo().clear();
    EXPECT_FALSE(GetIsForeDayEventAlram());
}

class SeenEvents : public ContentRulesTest {
protected:
    static std::vector<std::int32_t> Shown()
    {
        return ColumnOf(TryGetEventTimeCheckEvent(EEVENT::EVENT_ID_1002), &BREventInfo::UID);
    }

    static void StartPopups()
    {
        // The two popups get the UIDs 1 and 2 and address all devices. Their end is as late as
        // possible, so a clock moved on by a day does not end them.
        for (int i = 0; i < 2; ++i)
            StartEvent(1002, {"-1"})->tmEnd = DateTime::Greatest();
    }

    const std::string path = Files::DataFolder() + "/bromworks/checkevent.json";
};

TEST_F(SeenEvents, AMarkOutlastsARestartButNotTheDay)
{
    LoadData();
    SaveEvent(2);
    // Marking the same popup again must not add a second entry to the file.
    SaveEvent(2);
    // Waits for pending writes, so that the file is complete before it is read.
    Files::FinishWrites();
    EXPECT_EQ(Files::Read(path), R"({"saveData":[{"uid":2,"checkViewDay":true,"dayOfYear":161}]})");

    // Forgets what is in memory, so the mark on popup 2 can come back only from the file.
    Relaunch();
    LoadData();
    StartPopups();
    EXPECT_THAT(Shown(), ElementsAre(1));
    // The mark holds day 161. On the next day it no longer matches, and popup 2 is shown again.
    BMUserInfo::SetCurrentTime(BMUserInfo::GetTime().AddDays(1));
    EXPECT_THAT(Shown(), ElementsAre(1, 2));
}

TEST_F(SeenEvents, FilesOfEveryShapeAreSurvived)
{
    struct Case {
        const char* text;
        std::vector<std::int32_t> shown;
        bool isSetAside;
    };
    // An entry without checkViewDay marks nothing. In the second text popup 1 has two entries, and
    // the later, marked one still hides it. Cut-off and empty texts cannot be parsed: they mark
    // nothing, and the file is moved away from its path.
    const Case cases[] = {
        {R"({"saveData": [{"uid": 1, "dayOfYear": 161}]})", {1, 2}, false},
        {R"({"saveData": [{"uid": 1}, {"uid": 1, "checkViewDay": true, "dayOfYear": 161}]})", {2}, false},
        {R"({"saveData": [{"uid": 1, "checkVie)", {1, 2}, true},
        {"", {1, 2}, true},
    };
    StartPopups();
    // The rounds share one state, so LoadData must replace the old marks: the one on popup 1 from
    // the second text has to be gone in the third.
    for (const auto& [text, shown, isSetAside] : cases) {
        Files::Write(path, text);
        LoadData();
        EXPECT_EQ(Shown(), shown) << text;
        EXPECT_EQ(Files::Exists(path), !isSetAside) << text;
    }
}

} // namespace
