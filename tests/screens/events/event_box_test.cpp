/*
 * Covers the event box, which shows a tab for each event that runs and has a row in the event
 * list, together with a calendar of the week. Some tests press through the popup with the events
 * of the sample server; others put rows and events into the tables themselves and look at the
 * gathered tabs, their order and the warnings. Further ones let events end, replies get lost or
 * forms arrive late while a popup is open, since it then has to follow the new state. The last
 * test checks the columns of a calendar bar with plain dates, without a game.
 */
#include "base/enums/e_popupbox_type.h"
#include "base/records/events/br_attendance_mission_event.h"
#include "base/records/events/br_check_event_info.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_mission_info.h"
#include "content/rows/event_rows.h"
#include "content/tables/table_store.h"
#include "data/player/login.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/events.h"
#include "engine/core/device_clock.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"
#include "screens/events/event_calendar_form.h"
#include "screens/events/event_tabs.h"
#include "support/game_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

namespace {

// These two are UIDs of rows in the event list, by which tabs and calendar bars are found.
constexpr std::int32_t WelcomeBack = 14;
constexpr std::int32_t NightWatch = 15;
// A row with this mainContainerIcon goes into a box of its own. The main box is asked for with -1.
constexpr std::int32_t SpecialBox = 1;

class EventBox : public GameTest {
protected:
    // Adds to the client's tables a row without an event. It has no tab until AddEvent adds one
    // with the same uid.
    static void AddRow(std::int32_t uid, std::int32_t form, std::int32_t tabIndex, std::int32_t box = -1)
    {
        const auto row = Ref<EventList>::Of({.eventListUID = uid, .eventFormID = form, .eventTabName = 905407});
        row->tabIndex = tabIndex;
        row->mainContainerIcon = box;
        BMResource::tables->eventListInfo.push_back(row);
    }

    // The event starts a day ago and takes its row from uid, so several events with one uid share
    // a row. A negative daysLeft gives one that is over: -0.5 means it ended twelve hours ago.
    // What first and second mean depends on the kind.
    static void AddEvent(std::int32_t kind, std::int32_t uid, std::string first = "", std::string second = "",
                         double daysLeft = 2)
    {
        const DateTime now = BMUserInfo::GetTime();
        BMEvent::vecEventInfo().push_back(Ref<BREventInfo>::Of({.UID = uid,
                                                                .ID = kind,
                                                                .EventListUID = uid,
                                                                .tmStart = now.AddDays(-1),
                                                                .tmEnd = now.AddDays(daysLeft),
                                                                .Arg1 = first,
                                                                .Arg2 = second}));
    }

    // Keeps the order of the gathered tabs, as the tests compare it too.
    static std::vector<std::int32_t> Tabs(std::int32_t box = -1)
    {
        std::vector<std::int32_t> uids;
        for (const auto& tab : GatherEventTabs(box))
            uids.push_back(tab.window.eventListUID);
        return uids;
    }

    static void Open() { BMPopupBox::ShowPopupBox(Ref<PBEventBox>::Make()); }
};

TEST_F(EventBox, AMissionIsClaimedThereAndTheCalendarLeadsToItsTab)
{
    Go(SceneType::EMenu);
    Press("EventStrip");
    ASSERT_TRUE(IsOpen("PopupBoxEventBox"_popup));
    EXPECT_THAT(ShownTexts(), Contains("This Week"));

    // Collects the dates shown in the calendar by event, so that two states of the list can be
    // compared.
    const auto days = [] {
        std::map<std::int32_t, std::pair<DateTime, DateTime>> listed;
        for (const auto& bar : Scene::Root().GetBelow<EventCalendarScrollView>()->item)
            listed[bar->eventInfo.eventListUID] = {bar->eventInfo.tmStart, bar->eventInfo.tmEnd};
        return listed;
    };
    const auto all = days();
    Press("ToggleUserEvent");
    // The player's own events must be among those of the full list, with the same dates. An event
    // missing there makes at() throw, and the test fails.
    for (const auto& [event, own] : days())
        EXPECT_EQ(all.at(event), own) << event;
    EXPECT_THAT(ShownTexts(), Not(Contains("Welcome Back"))) << "it is for others";
    // A copy of the list, so that begin and end belong to the same vector and the bar stays at
    // hand after the popup over it has closed.
    const auto bars = Scene::Root().GetBelow<EventCalendarScrollView>()->item;
    const auto bar = std::ranges::find(bars, NightWatch, [](const auto& item) { return item->eventInfo.eventListUID; });
    ASSERT_NE(bar, bars.end());
    (*bar)->infoBtn->Press();
    Settle();
    // The arrow is on as long as the info of this bar is open, and has to go off when Btngo closes
    // it and leads to the tab.
    EXPECT_TRUE((*bar)->arrowObj->IsOn());
    Press("Btngo");
    EXPECT_FALSE(IsOpen("PopupboxEventInfo"_popup));
    EXPECT_FALSE((*bar)->arrowObj->IsOn());

    EXPECT_THAT(ShownTexts(), Contains("Stand watch with the road wardens."));
    Press("ReceiveBtn");
    EXPECT_TRUE(BMUserInfo::GetMission(1251)->IsReceived);
    ExpectStoreMatchesAccount();

    // Long enough to make the player one who returns, which brings the event that was not shown to
    // him before.
    Advance(TimeSpan::FromDays(40));
    Session().CheckEventInfoReq();
    servers.AwaitReplies();
    EXPECT_THAT(Tabs(), Contains(WelcomeBack)) << "who returns has missions of his own";
    ExpectStoreMatchesAccount();
}

TEST_F(EventBox, ABeginnerKeepsHisMissionsUntilTheirEventEnds)
{
    SignIn(Server::PlayerKind::New);
    // After fifteen days he is hardly new any more, but the mission he was given must not vanish
    // while its event lasts.
    Advance(TimeSpan::FromDays(15));
    EXPECT_TRUE(BMUserInfo::GetMission(1231));
}

TEST_F(EventBox, PopupsThatStayOpenWhileTheirEventsEndShowTheNextOnes)
{
    Go(SceneType::EMenu);
    for (const EPopupboxType type :
         {"PopupBoxEventBox"_popup, "PopupBoxAttendance"_popup, "PopupBoxCBTActionEvent"_popup, "PopupboxFiestaEvent"_popup,
          "PopupBoxRelayMission"_popup, "PopupBoxGachaEventBox"_popup, "PopupBoxHeroPass"_popup, "PopupBoxHeroPass2"_popup}) {
        SCOPED_TRACE(EnumName(type));
        // Keeps the number of this very popup. Four weeks later one of the same type must be open
        // while this number is no longer valid, so it was replaced and not just left standing.
        const std::int32_t opened = BMPopupBox::ShowPopupBox(type);
        Pass(1);
        ASSERT_TRUE(IsOpen(type));
        Advance(TimeSpan::FromDays(28));
        Session().CheckEventInfoReq();
        servers.AwaitReplies();
        Pass(1);
        EXPECT_TRUE(IsOpen(type));
        EXPECT_FALSE(BMPopupBox::CheckPopupBox(opened));
        // A popup that had stayed with the ended event would show this run-out countdown.
        EXPECT_THAT(ShownTexts(), Not(Contains("0d 00:00:00")));
        BMPopupBox::ClosePopupBox(type);
        Settle();
    }
}

TEST_F(EventBox, APopupWhoseEventEndsWhileItLoadsCloses)
{
    // The popups find no event once they have loaded, the same as if it had ended in the meantime,
    // and have to close by themselves.
    BMEvent::vecEventInfo().clear();
    for (const EPopupboxType type : {"PopupBoxRelayMission"_popup, "PopupBoxGachaEventBox"_popup, "PopupBoxHeroPass2"_popup}) {
        BMPopupBox::ShowPopupBox(type);
        Settle();
        EXPECT_FALSE(IsOpen(type)) << EnumName(type);
    }
}

TEST_F(EventBox, AClaimWhoseReplyIsLostShowsAsTakenAfterTheNewLogin)
{
    Go(SceneType::EMenu);
    Press("EventStrip");
    Press("Event15");
    // Held from before the cut, so that the last check concerns the popup that stayed open.
    const auto done = Scene::Root().FindBelow("ReceiveBtn");
    // The claim reaches the server in the half second that follows, but its reply is held back
    // until the links are cut and so never arrives. The delay is lifted before the new login,
    // whose replies would otherwise be late as well.
    servers.DelayReplies(1000);
    done->Get<Button>()->Press();
    Pass(0.5);
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(30);
    EXPECT_TRUE(BMUserInfo::GetMission(1251)->IsReceived);
    EXPECT_FALSE(done->Get<Button>()->IsUsable());
    ExpectStoreMatchesAccount();
}

TEST_F(EventBox, OnEachDayOfTheFourWeeksEveryKindOfEventRunsAndTheCalendarTellsOfIt)
{
    const auto forms = [](std::int32_t box) {
        std::set<std::int32_t> found;
        for (const auto& tab : GatherEventTabs(box))
            found.insert(tab.form.event->eventFormID);
        return found;
    };
    Open();
    // Arg1 and Arg2 of this kind are the start and end of an announced event, written as text.
    // Column 6 is Saturday, so it holds for events that run to the end of the current week.
    const auto lastsTheWeek = [](const auto& event) {
        const EventCalendar entry{0, *DateTime::Parse(event->Arg1), *DateTime::Parse(event->Arg2)};
        const auto columns = WeekColumns::Of(entry, BMUserInfo::GetTime());
        return columns && columns->last == 6;
    };
    // Fourteen samples, two days apart, cover the four weeks.
    for (std::int32_t day = 0; day < 28; day += 2) {
        SCOPED_TRACE(BMUserInfo::GetTime().ToString());
        Settle();
        const auto calendar = Scene::Root().GetBelow<EventCalendartFormUI>();
        // The mark stands at the share of the week that has passed in whole days: on a Wednesday
        // at 3/7, which times 7 gives 3 again.
        EXPECT_FLOAT_EQ(calendar->todayMark->transform.AnchorMin().x * 7, float(BMUserInfo::GetTime().DayOfWeek()));
        EXPECT_THAT(forms(-1), IsSupersetOf({1, 2, 3, 4, 5, 6})); // those of a player who comes each day
        EXPECT_THAT(forms(SpecialBox), ElementsAre(1));
        // Arg3 names the rewards to show for the event; an announcement without any would leave
        // its view empty.
        for (const auto& event : BMEvent::TryGetEventTime(EEVENT::EVENT_ID_5012))
            EXPECT_FALSE(BMResource::GetEventRewardView(BMEvent::ArgumentToInt(event->Arg3)).empty()) << event->Arg3;
        EXPECT_GT(std::ranges::count_if(BMEvent::TryGetEventTime(EEVENT::EVENT_ID_5012), lastsTheWeek), 4);
        // Client and server both note a login for today. Without it the steps of two days would
        // add up to a long absence, and the player would get the events of one who returns.
        const DateTime today = BMUserInfo::State().LastLoginDate = BMUserInfo::GetTime();
        OnServer([today] { BMUserInfo::State().LastLoginDate = today; });
        Advance(TimeSpan::FromDays(2));
        Session().CheckEventInfoReq();
        servers.AwaitReplies();
    }
    ExpectStoreMatchesAccount();
}

TEST_F(EventBox, EachRunningEventOfTheBoxHasOneTabInTheOrderOfItsRow)
{
    // Starts from no events at all, so that the tabs come from the rows and events below alone.
    BMEvent::vecEventInfo().clear();
    for (std::int32_t uid = 101; uid <= 106; ++uid) {
        AddRow(uid, 4, /*tabIndex=*/5);
        AddEvent(5013, uid);
    }
    AddRow(110, 1, 1);
    AddEvent(5005, 110, "", "1211");
    AddEvent(5005, 110, "", "1212", 3); // shares the tab
    AddRow(111, 1, 2);
    // Such an event gets no tab, and unlike the faulty ones below it causes no warning.
    AddEvent(5005, 111, "", "1"); // only a daily mission
    AddRow(112, 1, 0, SpecialBox);
    AddEvent(5005, 112, "", "1211");
    AddEvent(5013, 113);          // no row
    AddEvent(5003, 110, "oops");  // no trade
    AddEvent(5005, 110, "", "x"); // no mission
    // A second event for row 101 that is already over. The running one from the loop still gives
    // the row its tab.
    AddEvent(5013, 101, "", "", -0.5);
    // Drops the warnings from before, so that the list checked below holds those of the gathering.
    TakeWarnings();

    // Row 110 comes first through its tabIndex of 1. The others share 5 and stand with the higher
    // number first. Five tabs fit, so 101 to 104 get in beside 110, while 105 and 106 are left out
    // with a warning each.
    EXPECT_THAT(Tabs(), ElementsAre(110, 104, 103, 102, 101));
    EXPECT_THAT(TakeWarnings(), ElementsAre(HasSubstr("event 110 of kind 5003"), HasSubstr("event 110 of kind 5005"),
                                            HasSubstr("event 113 of kind 5013"), HasSubstr("no room for event list 105"),
                                            HasSubstr("no room for event list 106")));
    EXPECT_THAT(Tabs(SpecialBox), ElementsAre(112));
}

TEST_F(EventBox, TabsLeadToTheFiestaWhileThePlayersOwnRunsAndToTheNews)
{
    constexpr std::int32_t Fiesta = 120, News = 121;
    // Removes the sample server's events of this kind, so that the two added below are the ones
    // that are found.
    std::erase_if(BMEvent::vecEventInfo(), [](const auto& event) { return event->ID == 5013; });
    for (const auto& [uid, popup] : {std::pair(Fiesta, "PopupboxFiestaEvent"_popup), {News, "PopupBoxEventCombined"_popup}}) {
        // Both rows have a button that opens a popup, whose type is stored as a number in
        // buttonActionValue.
        BMResource::tables->eventListInfo.push_back(Ref<EventList>::Of({.eventListUID = uid,
                                                                        .eventFormID = 4,
                                                                        .eventIcon = 4,
                                                                        .eventTabName = 905407,
                                                                        .buttonStr = 905407,
                                                                        .buttonActionType = 1,
                                                                        .buttonActionValue = ToInt(popup),
                                                                        .eventComment = 905407}));
        AddEvent(5013, uid);
    }
    BMResource::tables->eventRewardView.push_back(Ref<EventRewardView>::Of({.eventListUID = News, .resourceType1 = 0}));
    // Announces the News row through Arg3, with dates from sixty days ago until tomorrow. The
    // event has no row itself, as its uid is 0.
    AddEvent(5012, 0, BMUserInfo::GetTime().AddDays(-60).ToString(), BMUserInfo::GetTime().AddDays(1).ToString());
    BMEvent::vecEventInfo().back()->Arg3 = std::to_string(News);

    const auto tabs = GatherEventTabs(-1);
    const auto tabOf = [&](std::int32_t uid) {
        return std::ranges::find(tabs, uid, [](const EventTab& tab) { return tab.window.eventListUID; });
    };
    // A reference to the store's own handle, so it follows the record even if that is exchanged.
    const auto& own = BMUserInfo::State().AttendanceMissionEvent;
    ASSERT_NE(tabOf(Fiesta), tabs.end());
    // The event itself runs for two more days, but the tab has to end with the player's own run.
    EXPECT_EQ(tabOf(Fiesta)->form.tmEnd, own->tmEndEvent);
    ASSERT_NE(tabOf(News), tabs.end());
    // The tab does not put itself into the calendar, yet a bar must be there, because the
    // announcement above provides it.
    EXPECT_FALSE(tabOf(News)->isInCalendar);

    Open();
    Settle();
    const auto bars = Scene::Root().GetBelow<EventCalendarScrollView>()->item;
    const auto bar = std::ranges::find(bars, News, [](const auto& item) { return item->eventInfo.eventListUID; });
    ASSERT_NE(bar, bars.end()) << "which the server announces all the same";
    (*bar)->infoBtn->Press();
    Settle();
    Press("Btngo");
    Press("MoveBtn");
    EXPECT_TRUE(IsOpen("PopupBoxEventCombined"_popup));
    EXPECT_FALSE(IsOpen("PopupBoxEventBox"_popup));
    BMPopupBox::CloseAllPopupBox();

    Open();
    Settle();
    Scene::Root().FindBelow("Event120")->Get<Toggle>()->Press();
    Settle();
    Press("MoveBtn");
    EXPECT_TRUE(IsOpen("PopupboxFiestaEvent"_popup));

    // Ends the player's own run while the event still lasts; that alone has to take the tab away.
    own->tmEndEvent = BMUserInfo::GetTime();
    EXPECT_THAT(Tabs(), Not(Contains(Fiesta)));
}

TEST_F(EventBox, AnEventOfAnUnknownKindIsLeftOut)
{
    const auto of = [](std::int32_t kind) { return Ref<BREventInfo>::Of({.UID = kind, .ID = kind}); };
    // Applied twice to show two things: the list is replaced and not added to, so one event
    // remains, and the unknown kind is warned of once and not at each update.
    BMUserInfo::ApplyEventInfo({.vecEventInfo = {of(9999), of(5013)}});
    BMUserInfo::ApplyEventInfo({.vecEventInfo = {of(9999), of(5013)}});
    EXPECT_EQ(BMEvent::vecEventInfo().size(), 1u);
    EXPECT_THAT(TakeWarnings(), ElementsAre(HasSubstr("9999")));
}

TEST_F(EventBox, AFormThatArrivesLateStaysBehindTheTabThatIsChosenNow)
{
    Go(SceneType::EMenu);
    Open();
    Settle();
    // The calendar is chosen before the form of the first tab has had time to load. When that form
    // arrives it must not cover the calendar.
    for (const std::string_view tab : {"Event15", "CalendarToggle"})
        Scene::Root().FindBelow(tab)->Get<Toggle>()->Press();
    Settle();
    EXPECT_THAT(ShownTexts(), Contains("This Week"));
    EXPECT_THAT(ShownTexts(), Not(Contains("Stand watch with the road wardens.")));
    Press("Event15");
    // A second press on the chosen tab must neither close its form nor load it away.
    Press("Event15");
    EXPECT_THAT(ShownTexts(), Contains("Stand watch with the road wardens."));
}

TEST(EventCalendarTest, ABarCoversTheDaysOfThisWeek)
{
    const DateTime wednesday(2026, 7, 1, 15); // its week began on 28 June
    // Columns count from 0 for Sunday to 6 for Saturday, within the week of the given day.
    const auto columns = [&](DateTime start, DateTime end) { return WeekColumns::Of({1, start, end}, wednesday); };
    // From Monday to four in the morning on Friday, so columns 1 to 5.
    EXPECT_EQ(columns({2026, 6, 29}, {2026, 7, 3, 4}), (WeekColumns{1, 5}));
    // Begins before the week and ends after it, so it is cut to the full week.
    EXPECT_EQ(columns({2026, 5, 30}, {2026, 8, 1}), (WeekColumns{0, 6}));
    // An end at midnight still belongs to the day before: 2 July at 0:00 closes Wednesday, column
    // 3.
    EXPECT_EQ(columns({2026, 7, 1}, {2026, 7, 2}), (WeekColumns{3, 3})) << "midnight is the day's end";
    // An empty start counts as long past. The end, one hour into Sunday, is enough for column 0.
    EXPECT_EQ(columns({}, {2026, 6, 28, 1}), (WeekColumns{0, 0}));
    // 5 July is the Sunday of the next week, so there is no bar.
    EXPECT_EQ(columns({2026, 7, 5}, {2026, 7, 9}), std::nullopt);
    // Ends at the very midnight with which the week begins, which belongs to the Saturday before,
    // so nothing of it falls into this week.
    EXPECT_EQ(columns({2026, 6, 1}, {2026, 6, 28}), std::nullopt);
}

} // namespace
