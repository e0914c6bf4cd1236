/*
 * Opens notice popups without the rest of the game and checks what ends each of them: time for a
 * toast, an acknowledgement for the network wait, the login reply for the greeting hero and a
 * button for the web view. Open returns a link to the popup's object, and the link turns false
 * once that object is destroyed, which is how the tests see that a popup is gone. Closing takes a
 * few frames, so most checks let some pass first.
 */
#include "engine/platform/links.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "net/game_server/login.h"
#include "net/session/reply_publisher.h"
#include "support/widget_test.h"

using testing::ElementsAre;

namespace {

class NoticeHost : public WidgetTest {
protected:
    NoticeHost() { BMPopupBox::StartGame(); }

    static Link<SceneObject> Open(EPopupboxType type, Ref<PopupBoxArg> arg)
    {
        BMPopupBox::ShowPopupBoxAs(type, arg);
        Frames(2);
        // Takes the first popup found below the root, so an earlier one has to be gone before the
        // next is opened.
        return Scene::Root().GetBelow<PopupBoxBase>()->Object();
    }
};

TEST_F(NoticeHost, AToastGoesAfterItsGameTime)
{
    const auto arg = Ref<PBPush>::Make();
    arg->strDesc = "Hello";
    // The time scale and the two waits belong together: at double speed the toast is still there
    // after 0.9 and gone after 1.1.
    Clock::SetTimeScale(2);
    const auto toast = Open("PopupboxPush"_popup, arg);
    Pass(0.9);
    EXPECT_EQ(TextsOf(toast), "Hello");
    Pass(0.2);
    EXPECT_FALSE(toast);
}

TEST_F(NoticeHost, TheNetworkWaitStaysUntilItsOpenerEndsIt)
{
    // The number picks the text: -1 for connecting and 9999 for a purchase.
    for (const auto& [desc, text] : {std::pair(-1, "Connecting to the server…"), {9999, "Completing your purchase…"}}) {
        const auto arg = Ref<PBNetWait>::Make();
        arg->desc = desc;
        const auto wait = Open("PopupboxNetWait"_popup, arg);
        // A touch outside must not close the wait. The acknowledgement that its opener publishes
        // does.
        SimulatedInput::Tap(Vec2{10, 10});
        Frames(2);
        EXPECT_EQ(TextsOf(wait), text);
        arg->_ack.Publish(0);
        Frames(2);
        EXPECT_FALSE(wait);
    }
}

TEST_F(NoticeHost, OneHeroGreetsUntilTheLoginIsAnsweredEvenWithAnError)
{
    // Repeated rounds show that whichever hero comes up, there is exactly one, and that a closed
    // popup leaves no figure behind for the next round.
    for (int round = 0; round < 24; ++round) {
        const auto wait = Open("PopupboxWaitUI"_popup, Ref<PBResourceWaitUI>::Make());
        const auto figures = Scene::Root().GetAllBelow<SkeletonGraphic>(SceneObject::Search::ShownOnly);
        ASSERT_EQ(figures.size(), 1u);
        EXPECT_EQ(figures[0]->CurrentAnimation(), "Sc_Hi");
        EXPECT_TRUE(SimulatedInput::Tap(figures[0]->Object()));
        EXPECT_EQ(figures[0]->CurrentAnimation(), "Win");

        // 7 stands for a failed login. The wait has to end then too, or it would cover the screen
        // for good.
        ReplyPublisher::Publish(GameServer::OnLogin, 7);
        Frames(2);
        EXPECT_FALSE(wait);
        EXPECT_FALSE(Scene::Root().GetBelow<SkeletonGraphic>());
    }
}

TEST_F(NoticeHost, TheDesktopsWebViewOffersOnlyPagesToTheBrowser)
{
    std::vector<std::string> opened;
    // Records the addresses in place of opening a browser.
    Links::SetOpener([&](const std::string& address) { opened.push_back(address); });
    for (const char* address : {"https://example.com/<b>", "file:///secret"}) {
        const auto arg = Ref<PBWebView>::Make();
        // The four numbers are margins on a 1280 by 720 screen, counted from the lower left: 1280
        // - 300 - 200 gives the width 780, and 720 - 20 - 10 gives the height 690, starting at 10.
        arg->left = 300;
        arg->right = 200;
        arg->top = 20;
        arg->bottom = 10;
        arg->strUrl = address;
        const auto popup = Open("PopupboxWebview"_popup, arg);
        const auto page = popup->Children().front();
        EXPECT_THAT(Screen::Bounds(page->transform), IsNearRect(Rect{300, 10, 780, 690}));
        // The address is shown as it was given, so the "<b>" in it must not be swallowed as
        // markup.
        EXPECT_THAT(TextsOf(page), testing::HasSubstr(address));

        // Open can be tapped for both addresses, but the list at the end holds the https one
        // alone: the file address goes no further.
        EXPECT_TRUE(SimulatedInput::TapNamed("Open"));
        EXPECT_TRUE(SimulatedInput::TapNamed("Close"));
        EXPECT_FALSE(page);
        Frames(2);
    }
    EXPECT_THAT(opened, ElementsAre("https://example.com/<b>"));
}

} // namespace
