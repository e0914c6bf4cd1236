/*
 * Checks the news popups of the hub: when they appear, how long they stay away, and where their
 * button leads. Notices are built by hand from a link, a kind and a value, and shown either singly
 * or as a combined popup that the player leafs through. Opened addresses land in a trace instead
 * of a browser, so a test can compare them and can also prove that nothing was opened. Taking the
 * trace or the warnings empties them, which is why some tests do so before the step they want to
 * watch.
 */
#include "base/enums/rewards/event_action.h"
#include "base/records/events/br_event_info.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "engine/core/device_clock.h"
#include "engine/platform/links.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "support/game_test.h"
#include "support/trace.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// By default the notice leads nowhere: kind "1" asks for a popup by number, and the value "-1"
// names none. Kind "0" makes the value name a scene or activity instead.
Ref<BREventInfo> OneOfMany(std::int64_t uid, std::string link, DateTime start, std::string kind = "1", std::string value = "-1")
{
    return Ref<BREventInfo>::Of(
        {.UID = uid, .ID = 1002, .tmStart = start, .Arg3 = link, .Arg5 = "905411", .Arg7 = kind, .Arg8 = value});
}

class EventNotices : public GameTest {
protected:
    EventNotices()
    {
        Links::SetOpener([this](const std::string& address) { trace(address); });
    }

    // As after a start of the program.
    void EnterFirstHub()
    {
        // Has to be cleared before the hub is entered, since a hub visited again in the same run
        // shows no news.
        BMUserInfo::State().checkLogin = false;
        Go(SceneType::EMenu);
    }

    void ShowNotice(std::string link, std::string kind, std::string value)
    {
        const auto arg = Ref<PBEvent>::Make();
        arg->eventInfo = Ref<BREventInfo>::Of({.UID = 77, .ID = 1002, .Arg3 = link, .Arg7 = kind, .Arg8 = value});
        BMPopupBox::ShowPopupBox(arg);
        Settle();
    }

    void ShowTogether(std::vector<Ref<BREventInfo>> notices)
    {
        const auto arg = Ref<PBEventCombined>::Make();
        arg->listEvents = std::move(notices);
        BMPopupBox::ShowPopupBox(arg);
        Settle();
    }

    Trace trace;
};

TEST_F(EventNotices, TheFirstHubShowsTheNewsOneAfterAnotherAndNotAgainTodayHolds)
{
    EnterFirstHub();
    ASSERT_TRUE(IsOpen("PopupboxEvent"_popup));
    // The two popups are closed differently on purpose: this one for the day, the combined one
    // plainly. After the restart below the first stays away and the second returns.
    Press("BtnCloseDay");
    EXPECT_FALSE(IsOpen("PopupboxEvent"_popup));
    ASSERT_TRUE(IsOpen("PopupBoxEventCombined"_popup));
    Press("PopupBoxEventCombined/Close");
    EXPECT_FALSE(IsOpen("PopupBoxEventCombined"_popup));
    BMScene::ReloadScene();
    Settle();
    EXPECT_FALSE(IsOpen("PopupboxEvent"_popup)) << "once in a run";

    RestartBoth();
    EnterFirstHub();
    EXPECT_FALSE(IsOpen("PopupboxEvent"_popup));
    EXPECT_TRUE(IsOpen("PopupBoxEventCombined"_popup));

    // Another restart alone would keep the first popup hidden; the day added here ends its pause.
    RestartBoth();
    Advance(TimeSpan::FromDays(1));
    EnterFirstHub();
    EXPECT_TRUE(IsOpen("PopupboxEvent"_popup));
}

TEST_F(EventNotices, TheButtonLeadsToAStoreASceneOrAPopup)
{
    Go(SceneType::EMenu);
    for (const std::string link : {"https://store.aldervane.example/details?id=other", "https://apps.apple.com/app/id1"}) {
        // The link decides here, as kind and value name no destination, and it must reach the
        // opener unchanged.
        ShowNotice(link, "0", "0");
        EXPECT_FALSE(Scene::Root().FindBelow("BtnCloseDay")->IsOn());
        EXPECT_THAT(ShownTexts(), Contains("Later"));
        Press("MoveBtn");
        EXPECT_EQ(trace.Take(), link);
    }

    // Neither a popup numbered 0 nor the value 3501 has a destination, so the button is not
    // offered at all.
    for (const auto& [kind, value] : {std::pair("1", "0"), {"0", "3501"}}) {
        ShowNotice("-1", kind, value);
        EXPECT_FALSE(Scene::Root().FindBelow("MoveBtn")->IsOn());
        Press("BtnClose");
    }

    // This link is passed over and popup 184 opens in its place. On the second round the box is
    // already open, and the count of 1 shows that no second one is stacked on it.
    for (int time = 0; time < 2; ++time) { // the second time over the open box
        ShowNotice("file:///etc/passwd", "1", "184");
        Press("MoveBtn");
        EXPECT_TRUE(IsOpen("PopupBoxEventBox"_popup));
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    }
    BMPopupBox::CloseAllPopupBox();

    TakeWarnings();
    // An unknown popup number still offers the button. Pressing it closes the notice and leaves a
    // warning that names the number.
    ShowNotice("-1", "1", "99999");
    Press("MoveBtn");
    EXPECT_THAT(TakeWarnings(), Contains(HasSubstr("popup 99999")));
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);

    ShowNotice("-1", "0", "1002");
    Press("MoveBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EUnitList);
    // Nothing has been opened since the store links, so this also covers the file link above.
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(EventNotices, ATouchOnThePictureLeafsThroughTheNewestFirst)
{
    Go(SceneType::EMenu);
    const DateTime day(2026, 1, 1);
    // Notice 3 is a day newer and comes first, then 2, then 1. A further touch goes round to 3
    // again, whose button is off.
    ShowTogether(
        {OneOfMany(1, "https://a.example", day), OneOfMany(2, "javascript:alert(1)", day), OneOfMany(3, "-1", day.AddDays(1))});
    const auto move = Scene::Root().FindBelow("MoveBtn");
    EXPECT_FALSE(move->IsOn()) << "the newest leads nowhere";

    TakeWarnings();
    Press("BtnMainImage");
    Press("MoveBtn");
    EXPECT_THAT(TakeWarnings(), Contains(HasSubstr("javascript")));
    Pass(1);
    Press("BtnMainImage");
    Press("MoveBtn");
    // The trace was not emptied after notice 2, so an exact match also proves that its link was
    // not opened.
    EXPECT_EQ(trace.Take(), "https://a.example");
    Press("BtnMainImage");
    EXPECT_FALSE(move->IsOn());
}

TEST_F(EventNotices, NothingElseStartsOnTheWayToAScreenUnlessThatIsRefused)
{
    Go(SceneType::EMenu);
    ShowTogether({OneOfMany(1, "https://a.example", {}),
                  OneOfMany(2, "-1", {}, "0", std::to_string(ToInt(EventAction::ActionType_Arena)))});
    const auto way = Named("MoveBtnScene");
    // Replies take 2 while the two taps together take 1, so the picture is touched while the
    // answer to the first tap is still awaited.
    servers.DelayReplies(2);
    RefuseNext("CheckArenaInfoReq");
    for (const auto* button : {"MoveBtnScene", "BtnMainImage"}) {
        SimulatedInput::TapNamed(button);
        Pass(0.5);
    }
    EXPECT_TRUE(way->IsShown()) << "the picture has not leafed on";

    Pass(2);
    PressBack(); // out of the refusal's message
    // With the refusal dealt with, the picture reacts again and leafs on to notice 1.
    Press("BtnMainImage");
    EXPECT_FALSE(way->IsShown());
    Press("MoveBtn");
    EXPECT_EQ(trace.Take(), "https://a.example");
}

} // namespace
