/*
 * Opens each sample scene and popup in each language and lets the inspector look for faults in it.
 * A case first chooses its language and loads the texts; then, for each name, the window gets a
 * shape, the screen opens and its motions settle before it is inspected. Findings are added as
 * failures without stopping, so one run reports the faults of many screens.
 */
#include "base/enums/e_popupbox_type.h"
#include "content/texts/bm_string.h"
#include "engine/core/text.h"
#include "engine/platform/window.h"
#include "framework/inspector/inspector.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/sample_screens.h"
#include "support/game_test.h"

namespace {

// Widths and heights in pixels: 16:9, the narrower 4:3 and the wider 21:9.
constexpr std::array<std::pair<int, int>, 3> Shapes{{{1280, 720}, {1280, 960}, {1680, 720}}};

// Motions have ended after these, and few long frames cost less than many short ones.
constexpr int SettlingFrames = 10;
// Ten frames of this length make one second of game time.
constexpr double SettlingFrameSeconds = 0.1;

// One case for each language. Over the languages each screen meets each shape.
class EveryScreen : public GameTest, public testing::WithParamInterface<Language> {
protected:
    EveryScreen()
    {
        SampleScreens::ChooseLanguage(GetParam());
        BMString::LoadBuildStringInfoScript();
        BMString::LoadStringInfo();
    }

    void Open(const std::string& name)
    {
        const auto languages = EnumValues<Language>();
        // The place of the language plus the length of the name picks the shape. "Gallery" has 7
        // letters: at place 1 that gives 8 % 3 = 2 and the widest shape, at place 2 it gives 0 and
        // the first.
        const auto turn = std::size_t(std::ranges::find(languages, GetParam()) - languages.begin()) + name.size();
        const auto [width, height] = Shapes[turn % Shapes.size()];
        Window::SetSize(width, height);
        SampleScreens::Open(name);
        Pass(0.5);
    }

    // A failure begins with the words that show the same in the viewer.
    static void Inspect(const std::string& name)
    {
        for (int frame = 0; frame < SettlingFrames; ++frame)
            Frame::Step(SettlingFrameSeconds);
        for (const auto& finding : Inspector::Look())
            ADD_FAILURE() << fmt::format("{} --language {} --size {}x{} --wait 1: {}", name, BMString::LanguageTag(GetParam()),
                                         Window::Size().x, Window::Size().y, finding.ToString());
    }
};

INSTANTIATE_TEST_SUITE_P(, EveryScreen, testing::ValuesIn(EnumValues<Language>()),
                         [](const auto& info) { return std::string(BMString::LanguageTag(info.param)); });

// The start-up needs a server, and has tests of its own.
TEST_P(EveryScreen, EverySceneOpensWithoutAFault)
{
    auto names = SampleScreens::SceneNames();
    std::erase_if(names, SampleScreens::IsStartUp);
    // The loop below would pass on an empty list, so a few known names must be in it.
    ASSERT_THAT(names, testing::IsSupersetOf({"AuthScene", "AuthSceneKR", "Gallery"})) << "spelled as their sources are";
    names.insert(names.end(), {SampleScreens::WidgetGallery, SampleScreens::MissionGallery});
    // The sign-in screens go to the end, and the others keep their order.
    std::ranges::stable_partition(names, std::not_fn(SampleScreens::IsSignIn));
    for (const std::string& name : names) {
        Open(name);
        EXPECT_FALSE(BMScene::isMoveScene()) << name;
        Inspect(name);
        // Errors are taken after each screen, so that they are told under the name of the screen
        // that caused them.
        EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << name;
    }
}

TEST_P(EveryScreen, EveryPopupOpensAndClosesWithoutAFault)
{
    const auto names = SampleScreens::PopupNames();
    ASSERT_FALSE(names.empty());
    for (const std::string& name : names) {
        Open(name);
        // The name is the popup's type, with a variant after a dot where there is one. The part
        // before the dot must be the spelling of an enum value, because the result is used
        // unchecked.
        const auto type = *ParseEnum<EPopupboxType>(Split(name, '.').front());
        EXPECT_TRUE(IsOpen(type)) << name;
        Inspect(name);

        // Its answer may open another one.
        for (int round = 0; round < 10 && BMPopupBox::GetCountActivePopupbox() > 0; ++round) {
            // Any type may have opened, so each is asked to close, and two frames let the answers
            // take effect. The limit of ten rounds ends the test if popups keep opening one
            // another.
            for (const EPopupboxType open : EnumValues<EPopupboxType>())
                BMPopupBox::ClosePopupBox(open);
            Frames(2);
        }
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0) << name;
        EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << name;
    }
}

} // namespace
