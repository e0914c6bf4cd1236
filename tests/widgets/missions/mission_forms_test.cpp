/*
 * Mission forms, event panels and a banner are placed from their assets, given missions or events
 * of the sample account, and checked by the order, state and texts of their rows. Forms are filled
 * while hidden, so their rows appear only when a test shows them; that lets one test claim a
 * mission between the filling of a form and its first showing. The panel test replaces the event
 * list and derives rows and remaining time from it.
 */
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_mission_info.h"
#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/missions.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "framework/popups/bm_popup_box.h"
#include "support/game_test.h"
#include "support/interface_test.h"
#include "widgets/events/event_banners.h"
#include "widgets/missions/mission_event_form_ui.h"
#include "widgets/missions/mission_event_ui.h"
#include "widgets/missions/mission_scroll_view.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Of the veteran's daily missions, 1 can be claimed, 2 is open and 3 has been claimed.
class MissionForms : public GameTest {
protected:
    static Link<SceneObject> Place(std::string_view name)
    {
        return BMAsset::LoadAsObservable("common", name).Value()->Instantiate(InterfaceTest::OnCanvas(R"({"at": "904x580"})"));
    }

    // Hiding comes before initMissionForm, so no rows exist until a test shows the form. The
    // missions go in as 3, 2, 1; an order of 1, 2, 3 on the screen can then come only from the
    // list's own sorting.
    static Link<MissionEventFormUI> HiddenForm(std::int32_t eventListUID)
    {
        const auto form = Place("EventForm_1")->Get<MissionEventFormUI>();
        form->Object()->Show(false);
        form->initMissionForm(eventListUID, {BMUserInfo::GetMission(3), BMUserInfo::GetMission(2), BMUserInfo::GetMission(1)},
                              BMUserInfo::GetTime().AddDays(3));
        return form;
    }

    static std::vector<std::int32_t> IDs(Link<MissionScrollView> list)
    {
        std::vector<std::int32_t> ids;
        for (const auto& row : list->item)
            ids.push_back(row->missionInfo->ID);
        return ids;
    }

    static void AddEvent(std::int32_t kind, std::string first, std::string second, std::int32_t daysLeft)
    {
        const DateTime now = BMUserInfo::GetTime();
        BMEvent::vecEventInfo().push_back(Ref<BREventInfo>::Of(
            {.ID = kind, .tmStart = now.AddDays(-9), .tmEnd = now.AddDays(daysLeft), .Arg1 = first, .Arg2 = second}));
    }
};

TEST_F(MissionForms, OnlyATestBuildNamesTheCounterBehindAMission)
{
    const auto progress = [this](bool isLive) {
        // Each call sets the shared flag before it builds its own form, so the two texts differ by
        // the flag alone. Their lengths are compared, which keeps the test independent of the
        // counter's wording.
        Settings::Current().bromserverInfo.isReal = isLive;
        const auto form = HiddenForm(1);
        form->Object()->Show(true);
        Settle();
        return form->scrollView->item.at(0)->progressText->text()->Text();
    };
    const std::string live = progress(true);
    EXPECT_GT(progress(false).size(), live.size());
}

TEST_F(MissionForms, AClaimKeepsItsRowInPlaceAndAFormShownLaterKnowsOfIt)
{
    const auto form = HiddenForm(1);
    const auto other = HiddenForm(1);
    EXPECT_THAT(form->scrollView->item, IsEmpty());
    form->Object()->Show(true);
    Settle();
    const auto claimed = form->scrollView->item.at(0);

    // A refused claim must leave the row claimable, which clearObj shows. Open popups are closed
    // before the second press, so that it reaches the button; this time the claim goes through and
    // completeObj takes over.
    RefuseNext("GetMissionRewardReq");
    Press("ReceiveBtn");
    EXPECT_TRUE(claimed->clearObj->IsOn());
    BMPopupBox::CloseAllPopupBox();
    Settle();
    Press("ReceiveBtn");
    EXPECT_TRUE(claimed->completeObj->IsOn());
    EXPECT_EQ(claimed->rewardParentObj->Children().size(), 2) << "the hidden cell and one reward";

    form->Object()->Show(false);
    form->Object()->Show(true);
    other->Object()->Show(true);
    // The link would be empty if showing the form again had replaced the row.
    EXPECT_TRUE(claimed);
    EXPECT_THAT(IDs(form->scrollView), ElementsAre(1, 2, 3));
    // The first form keeps mission 1 where it stood when it was claimed. The other form builds its
    // rows after the claim, so the open mission 2 leads and the claimed 1 and 3 follow.
    EXPECT_THAT(IDs(other->scrollView), ElementsAre(2, 1, 3));
    ExpectStoreMatchesAccount();
}

TEST_F(MissionForms, AMissionThatCountsClaimsMovesOnWithEachOfThem)
{
    const auto form = HiddenForm(1);
    // This second filling replaces the three missions of HiddenForm. Mission 6 goes in last and
    // its row is read at index 1; it must move from 1/3 to 2/3 while the form stays open.
    form->initMissionForm(1, {BMUserInfo::GetMission(1), BMUserInfo::GetMission(6)}, BMUserInfo::GetTime().AddDays(3));
    form->Object()->Show(true);
    Settle();
    const auto progress = [&] { return form->scrollView->item.at(1)->progressText->text()->Text(); };
    EXPECT_THAT(progress(), testing::StartsWith("1/3"));
    Press("ReceiveBtn");
    EXPECT_THAT(progress(), testing::StartsWith("2/3"));
}

TEST_F(MissionForms, ALaterLegOfARelayWaitsForItsTurn)
{
    const auto relay = BMUserInfo::GetMission(MissionType::RelayMissionEvent);
    // Lowering the start value by what the mission needs makes every leg's count suffice. Whether
    // a button is usable then depends on the leg's turn alone.
    for (const auto& mission : relay)
        mission->StartCollectionValue -= BMMission::GetMissionInfo(mission->ID)->CheckMissionProgress(0).clear;
    const auto form = HiddenForm(1);
    form->initMissionForm(1, relay, BMUserInfo::GetTime().AddDays(3));
    form->Object()->Show(true);
    Settle();
    // Without rows the loop below would check nothing and still pass.
    ASSERT_THAT(form->scrollView->item, testing::Not(IsEmpty()));
    for (const auto& row : form->scrollView->item) // the first leg has been claimed
        EXPECT_EQ(row->receiveBtn->IsUsable(), BMMission::GetMissionInfo(row->missionInfo->ID)->OpenValue == 2);
}

TEST_F(MissionForms, PanelsTakeTheHeldMissionsOfTheirKindAndEndWithTheLastEventThatGaveOne)
{
    BMEvent::vecEventInfo().clear();
    for (const std::int32_t id : {1211, 1231})
        BMUserInfo::AddMission(Ref<BRMissionInfo>::Of({.ID = id}));
    // Mission 1001 is taken from the account, so that an event which names it finds nothing to
    // show.
    BMUserInfo::DelMission({Ref<BRMissionInfo>::Of({.ID = 1001})});
    // For the panel without a kind, this event gives 1231 and 1211, while x, the empty entry,
    // mission 1 and the missing 1001 give no row. The next one adds a second 1211 from Arg2, but
    // nothing from Arg1. Mission 2 is of another kind, and the last 5005 event is already over.
    AddEvent(5005, "", "1231,x,,1,1001,1211", 9);
    AddEvent(5005, "1231", "1211", 5);
    AddEvent(5005, "", "2", 7);
    AddEvent(5005, "", "1231", -1);
    AddEvent(1013, "1211,1231", "1231,1231", 3);
    AddEvent(1014, "1231", "1231,1231", 2);

    // The last event that gave a row counts: it ends in 5 days, less the 1.5 seconds that pass,
    // hence 4d. The event with 9 days ends later but comes earlier in the list. No event has kind
    // 1015, so it shows 0d.
    const struct {
        std::optional<EEVENT> kind;
        std::vector<std::int32_t> ids;
        std::string time;
    } cases[] = {{{}, {1211, 1211, 1231}, "4d"},
                 {EEVENT::EVENT_ID_1013, {1231}, "2d"},
                 {EEVENT::EVENT_ID_1014, {1231, 1231}, "1d"},
                 {EEVENT::EVENT_ID_1015, {}, "0d"}};
    for (const auto& [kind, ids, time] : cases) {
        const auto object = Place(kind ? "MissionEventUI2" : "MissionEventUI");
        if (kind)
            object->Get<MissionEventUI2>()->eventType = *kind;
        Pass(1.5);
        const auto list = object->Get<MissionEventPanel>()->scrollView;
        EXPECT_EQ(IDs(list), ids) << time;
        EXPECT_EQ(list->emptyObj->IsOn(), ids.empty());
        EXPECT_THAT(ShownTexts(), Contains(testing::StartsWith(time)));
        // A panel left standing could satisfy the next case's check of the shown time.
        object->Destroy();
    }
}

TEST_F(MissionForms, ABannerThatHidesItsTimeNeverShowsIt)
{
    const auto banner = Place("EventBanner1")->Get<EventBanner1>();
    banner->initEventBanner1({.eventTitle = 905407, .eventDesc1 = 905408, .hideViewEventTime = 1});
    // The time is set after the banner was told to hide it, and over two seconds go by, so neither
    // the call nor a later update may bring it up. ElementsAre fails on any third text.
    banner->SetTime(BMUserInfo::GetTime().AddDays(3));
    Pass(2.5);
    EXPECT_THAT(ShownTexts(), ElementsAre("The Long March", "Many deeds earn points, every day."));
}

} // namespace
