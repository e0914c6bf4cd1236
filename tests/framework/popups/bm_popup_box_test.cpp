#include "base/enums/e_popupbox_type.h"
#include "content/assets/asset_bundle.h"
#include "content/patch/asset_path.h"
#include "engine/core/files.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/story/bm_tutorial.h"
#include "support/screens_test.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class PopupManager : public ScreensTest {
protected:
    static float Dimming() { return Scene::Root().FindBelow("PopupBackgroundOverlay")->Get<Image>()->Alpha(); }

    // The next popup has to wait for a download.
    static void LosePopupPack()
    {
        BMAssetBundle::Unload("popupbox");
        Files::Delete(BMAssetPath::downloadTargetAssetBundle() + "popupbox");
    }
};

TEST_F(PopupManager, StacksByOrderThenAgeAndDimsBelowTheTopmostThatAsksForIt)
{
    Clock::SetTimeScale(0);
    const auto high = Ask("high", "PopupboxYesNo"_popup, false, PopupboxStackOrder::HIGH);
    Frames();
    EXPECT_EQ(Stack(), "high");

    const auto first = Ask("first");
    const auto second = Ask("second");
    Pass(0.2);
    EXPECT_EQ(Stack(), "blur first dim second high");
    EXPECT_FLOAT_EQ(Dimming(), 0.7f);

    BMPopupBox::ClosePopupBox(second);
    Pass(0.2);
    EXPECT_EQ(Stack(), "blur dim first high");
    EXPECT_FLOAT_EQ(Dimming(), 0.2f);

    BMPopupBox::ClosePopupBox(first);
    BMPopupBox::ClosePopupBox(high);
    Frames();
    EXPECT_EQ(Stack(), "");
}

TEST_F(PopupManager, UsesTheScenesOwnCanvasAndLeavesNoOverlayOnIt)
{
    const auto canvas = Build(R"({"tag": "PopupCanvas", "Canvas": {}})");
    Ask("a");
    Frames();
    EXPECT_TRUE(canvas->GetBelow<PopupBoxBase>());
    Pass(0.4);
    SimulatedInput::Tap(Vec2{10, 10});
    Frames();
    EXPECT_EQ(trace.Take(), "a:dismissed");
    EXPECT_EQ(Stack(), "");
}

TEST_F(PopupManager, APopupAnswersOnceWhateverClosesItAgain)
{
    const auto uid = Ask("buy");
    Frames();
    ASSERT_TRUE(SimulatedInput::TapNamed("Yes"));
    EXPECT_FALSE(SimulatedInput::TapNamed("No"));
    BMPopupBox::ClosePopupBox(uid);
    BMPopupBox::ClosePopupBox("PopupboxYesNo"_popup);
    BMPopupBox::CloseFrontPopupBox();
    BMPopupBox::CloseAllPopupBox();
    EXPECT_EQ(trace.Take(), "buy:yes");
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    Frames();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
}

TEST_F(PopupManager, SomePopupsMustStay)
{
    const struct {
        EPopupboxType type;
        bool isNotClose, inTutorial, closesByBackKey, closesWithAll;
    } cases[] = {
        {"PopupboxNetWait"_popup, false, false, false, false},    {"PopupboxScenario"_popup, false, false, false, true},
        {"PopupboxBuyShopItem"_popup, false, false, true, false}, {"PopupboxYesNo"_popup, true, false, false, false},
        {"PopupboxYesNo"_popup, false, true, false, false},
    };
    for (const auto& one : cases) {
        BMTutorial::playTutorialID() = one.inTutorial ? 7 : BMTutorial::NoTutorial;
        for (const bool all : {false, true}) {
            const auto uid = Ask("a", one.type);
            Frames();
            Scene::Root().GetBelow<PopupBoxBase>()->isNotClose = one.isNotClose;
            all ? BMPopupBox::CloseAllPopupBox() : BMPopupBox::CloseFrontPopupBox();
            EXPECT_EQ(!trace.Take().empty(), all ? one.closesWithAll : one.closesByBackKey) << EnumName(one.type) << all;
            BMPopupBox::ClosePopupBox(uid);
            trace.Take();
        }
    }
}

TEST_F(PopupManager, AWithdrawnRequestNeverShowsOrAnswers)
{
    BMPopupBox::ClosePopupBox(Ask("queued"));
    EXPECT_FALSE(BMPopupBox::CheckPopupBox("PopupboxYesNo"_popup));

    LosePopupPack();
    const auto loading = Ask("loading");
    Ask("wanted");
    Frames();
    EXPECT_TRUE(BMPopupBox::CheckPopupBox("PopupboxYesNo"_popup)) << "who asks for one unless there is one gets no second";
    BMPopupBox::ClosePopupBox(loading);
    ASSERT_TRUE(PassUntil([] { return !Stack().empty(); }));
    Frames();
    EXPECT_EQ(Stack(), "blur dim wanted");
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(PopupManager, SeveralPressesPutNoPopupOnTopOfItself)
{
    Build(R"({"Canvas": {}, "+First": {"at": "300,200 100x50", "Button": {}, "Image": {}},
                            "+Second": {"at": "300,300 100x50", "Button": {}, "Image": {}}})");
    for (const char* name : {"First", "Second"}) {
        Scene::Root().FindBelow(name)->Get<Button>()->OnPress().Subscribe(&lifetime, [this, name] {
            Ask(name);
            if (name == std::string_view("Second"))
                Ask("next");
        });
    }
    LosePopupPack();
    Ask("told");
    for (const char* name : {"First", "Second"}) {
        ASSERT_TRUE(SimulatedInput::TapNamed(name));
        Frames();
    }
    ASSERT_TRUE(PassUntil([] { return !Stack().empty(); }));
    Frames();
    EXPECT_EQ(Stack(), "blur told dim First");

    BMPopupBox::ClosePopupBox("PopupboxYesNo"_popup);
    Pass(0.4);
    ASSERT_TRUE(SimulatedInput::TapNamed("Second"));
    Frames();
    EXPECT_EQ(Stack(), "blur Second dim next") << "one press may ask for several";
}

TEST_F(PopupManager, RequestsOutlastASceneChangeAndOfOpenPopupsOnlyThoseThatEndTheGame)
{
    Ask("open");
    Ask("banned", "PopupboxYesNo"_popup, false, PopupboxStackOrder::HIGHEST);
    Frames();
    LosePopupPack();
    Ask("loading");
    Frames();
    Ask("queued");
    Go(SceneType::EInventory);
    ASSERT_TRUE(PassUntil([] { return BMPopupBox::GetCountActivePopupbox() == 3; }));
    Frames();
    EXPECT_EQ(Stack(), "blur loading dim queued banned");
    EXPECT_EQ(trace.Take(), "");

    BMPopupBox::CloseAllPopupBox();
    Go(SceneType::EMenu);
    EXPECT_EQ(Stack(), "");
}

TEST_F(PopupManager, CopesWithPopupsThatAreMissingMisfedOrDestroyedBehindItsBack)
{
    BMPopupBox::ShowPopupBox("PopupboxMail"_popup);
    BMPopupBox::ShowPopupBoxAs("PopupboxConfirm"_popup, Ref<PBYesNo>::Make());
    Ask("a");
    Ask("b");
    Frames();
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("PopupboxMail"), HasSubstr("PBConfirm")));

    Scene::Root().GetAllBelow<PopupBoxBase>().back()->Object()->Destroy();
    EXPECT_EQ(BMPopupBox::GetCountUseBackActivePopup(), 1);
    BMPopupBox::CloseFrontPopupBox();
    EXPECT_EQ(trace.Take(), "a:dismissed");
}

} // namespace
