/*
 * Clicks through screens and popups as a player would, once by a fixed plan and once at random.
 * Answers to questions are collected in the trace as "name:answer", which shows their order and
 * whether a question was answered twice. The random walk ends on a freshly loaded menu, where the
 * number of scene objects must be what it was before.
 */
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/shops.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_publisher.h"
#include "support/screens_test.h"
#include "support/sent_calls.h"

using enum SceneType;

namespace {

class DayOfClicks : public ScreensTest {
protected:
    static std::size_t ObjectCount() { return Scene::Root().Tree().size(); }
};

TEST_F(DayOfClicks, AMorningByPlan)
{
    auto& session = BRNetGameServer::Instance();
    const auto sent = SentCalls::Of(session);

    // A question over a question, and an answer to each.
    Go(EUnitList);
    Ask("sell");
    Ask("sure");
    Frames();
    // The upper question takes the first tap, so No belongs to "sure" and Yes to "sell" beneath
    // it.
    Tap("No");
    Tap("Yes");
    EXPECT_EQ(trace.Take(), "sure:no sell:yes");

    // The reply to a shortcut comes when its screen is gone.
    Build(R"({"Canvas": {}, "+Shop": {"template": "Button", "UIButtonMoveScene": {"moveScene": "SHOP"}}})");
    Frames();
    Tap("Shop");
    EXPECT_EQ(sent->messages.size(), 1u);
    Go(EUnitDetail);
    // The shop's reply would have opened the shop from the old screen. Now it must change nothing.
    ReplyPublisher::Publish(GameServer::OnGetLimitedShopInfoAck, 0);
    EXPECT_EQ(BMScene::CurrentScene(), EUnitDetail);

    // Yes changes the screen; the popup is still there while that loads, and the player taps on.
    const auto question = Ref<PBYesNo>::Make();
    question->subjectYes.Subscribe(&lifetime, [this] {
        trace("go");
        BMScene::LoadScene(EInventory);
    });
    BMPopupBox::ShowPopupBox(question);
    Frames();
    SimulatedInput::TapNamed("Yes");
    // No frame runs between these presses, so the second Yes and Escape meet a question already
    // answered. They must neither answer again nor count as a step back.
    SimulatedInput::TapNamed("Yes");
    SimulatedInput::PressKey(Key::Escape);
    Arrive();
    EXPECT_EQ(trace.Take(), "go");
    EXPECT_EQ(BMScene::CurrentScene(), EInventory);

    Pass(0.4);
    for (const SceneType scene : {EUnitDetail, EUnitList, EMenu}) {
        PressBack();
        EXPECT_EQ(BMScene::CurrentScene(), scene);
    }
    EXPECT_EQ(Stack(), "");
}

TEST_F(DayOfClicks, AnAfternoonAtRandomAnswersNothingTwiceAndLeavesNothingOver)
{
    constexpr SceneType screens[] = {EMenu, EUnitList, EUnitDetail, EInventory, ECommander, FriendPvPScene};
    const std::size_t objectsInTheMenu = ObjectCount();
    std::int32_t lastUID = -1;
    for (int click = 0; click < 3000; ++click) {
        // The upper bound is excluded, so 10 and 11 fall to the default. Three numbers of twelve
        // ask a question, which keeps popups piling up.
        switch (Random::Range(0, 12)) {
        case 0: BMScene::LoadScene(screens[Random::Range(0, int(std::size(screens)))]); break;
        case 1:
        case 2:
        // The click's number is the question's name, so no two questions share one and a repeated
        // name means a repeated answer.
        case 3: lastUID = Ask(std::to_string(click), "PopupboxYesNo"_popup, click % 3 != 0); break;
        case 4: SimulatedInput::PressKey(Key::Escape); break;
        case 5: SimulatedInput::TapNamed("Yes"); break;
        case 6: SimulatedInput::TapNamed("No"); break;
        case 7: SimulatedInput::Tap(Vec2{10, 10}); break;
        case 8: BMPopupBox::ClosePopupBox(lastUID); break;
        case 9: click % 4 == 0 ? BMPopupBox::CloseAllPopupBox() : BMPopupBox::CloseFrontPopupBox(); break;
        default: Frames(Random::Range(1, 4));
        }
    }

    std::set<std::string> answered;
    for (const std::string& answer : Split(trace.Take(), ' '))
        EXPECT_TRUE(answered.insert(Split(answer, ':').front()).second) << answer;
    // Without this the test would also pass if hardly any question had been answered.
    EXPECT_GT(answered.size(), 100u);

    Arrive();
    // The first count was taken in the menu, so the menu is built anew, wherever the walk has
    // ended.
    BMScene::LoadScene(EMenu, {.refresh = true});
    Arrive();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_EQ(ObjectCount(), objectsInTheMenu);
}

} // namespace
