/*
 * Plays scenarios, comics and movies in their popup boxes and checks their pace, their end and how
 * they cope with damaged content. Most tests go through Open, which writes the type's name into
 * the trace when the story ends, so the trace tells whether and how often that happened. Tests
 * that need special content lay their own tables and templates into a pack before they open it.
 * Time passes by simulated frames, so long waits cost little. The last test plays each scenario in
 * each language and inspects the lines on screen.
 */
#include "base/enums/e_popupbox_type.h"
#include "content/assets/asset.h"
#include "content/patch/asset_path.h"
#include "content/tables/table_loader.h"
#include "content/texts/bm_string.h"
#include "data/rules/dungeons/stories.h"
#include "engine/flow/clock.h"
#include "engine/platform/window.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/story_playback.h"
#include "framework/inspector/inspector.h"
#include "framework/popup_args/story.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "sample/server/sample_screens.h"
#include "screens/story/popupbox_check_skip_scenario.h"
#include "screens/story/scenario_dialog.h"
#include "screens/story/webtoon_cut_box.h"
#include "support/interface_test.h"
#include "support/popup_test.h"

#include <zip.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// The scenarios are numbered from 1 to this number, and the test of all languages plays that
// range.
constexpr int Scenarios = 7;
// Longer than any line takes by itself.
constexpr double LongWhile = 20;

class Stories : public PopupTest {
protected:
    // The end is subscribed to before the box is shown, because a story that can't be played ends
    // within the frames that pass here. The trace then already holds the type's name when Open
    // returns.
    void Open(EPopupboxType type, std::int32_t number)
    {
        const auto story = Ref<PBStory>::Make(type);
        story->storyValue = number;
        story->subjectEnd.Subscribe(&lifetime, [this, type] { trace(type); });
        BMPopupBox::ShowPopupBox(story);
        Frames(3);
    }

    template<class Action> static std::vector<Link<Action>> Shown()
    {
        return Scene::Root().GetAllBelow<Action>(SceneObject::Search::ShownOnly);
    }

    // Into a pack that LayTable has made the test's own.
    static void LayTemplate(const std::string& pack, const char* name, std::string_view text)
    {
        // Without the create flag, zip_open works on a pack that already exists. The buffer is not
        // copied and not freed by libzip, and it is read when zip_close writes the archive, so the
        // text must live until then. An entry of the same name is replaced.
        zip_t* archive = zip_open((BMAssetPath::downloadTargetAssetBundle() + pack).c_str(), 0, nullptr);
        zip_file_add(archive, name, zip_source_buffer(archive, text.data(), text.size(), 0), ZIP_FL_OVERWRITE);
        zip_close(archive);
    }

    // The line that is being spoken, or nothing.
    static Link<ScenarioDialog> Line()
    {
        const auto lines = Shown<ScenarioDialog>();
        return lines.empty() ? nullptr : lines.front();
    }
    static std::string LineName() { return Line() ? Line()->Object()->name : ""; }
    static void PassUntilLine(std::string_view name)
    {
        // A failed ASSERT leaves just this helper, so the calling test goes on with its next step
        // after the failure is recorded.
        ASSERT_TRUE(PassUntil([name] { return LineName() == name; })) << name;
    }
    static void PassUntilTyped()
    {
        // A line that has gone also ends the wait, so the story may already have moved on when
        // this returns.
        ASSERT_TRUE(PassUntil([] { return !Line() || !Line()->IsTyping(); }));
    }
    static void Touch()
    {
        // The middle of the window, worked out anew each time, because a test may change the
        // window's size.
        SimulatedInput::Tap(Vec2(Window::Size().x / 2.0f, Window::Size().y / 2.0f));
        Frames(4);
    }
    static bool IsOpen(EPopupboxType type)
    {
        // The frames let a box that was just told to open or close do so before it is looked up.
        Frames(3);
        return BMPopupBox::CheckPopupBox(type);
    }
};

TEST_F(Stories, PausedALineStaysAndByTouchesItWaits)
{
    Open("PopupboxScenario"_popup, 1);
    PassUntilLine("Line1");
    // First way: the story stands still. After 20 seconds the same line is there, and a touch
    // neither moves it on nor speeds it up.
    Tap("playBtn");
    Pass(LongWhile);
    EXPECT_EQ(LineName(), "Line1");
    Touch();
    EXPECT_EQ(Clock::TimeScale(), 1) << "a touch while paused";

    // Second way: the line stays for as long as nobody touches, and one touch brings the next.
    Tap("touchPlayBtn");
    Pass(LongWhile);
    EXPECT_EQ(LineName(), "Line1");
    Touch();
    PassUntilLine("Line2");
    // Line2 has just begun, so this touch completes its text and does not lead on to Line3.
    Touch();
    EXPECT_EQ(LineName(), "Line2") << "a line is typed to its end first";
    EXPECT_EQ(Clock::TimeScale(), 1);

    PassUntilTyped();
    // The third button in turn sets the story going by itself again: Line3 comes without a touch,
    // and the first button is back in its place.
    Tap("puaseBtn");
    PassUntilLine("Line3");
    EXPECT_TRUE(Scene::Root().FindBelow("playBtn")->IsShown());
}

TEST_F(Stories, ATouchHurriesALineWhichThenRestsToBeRead)
{
    Open("PopupboxScenario"_popup, 2);
    PassUntilLine("Line1");
    Touch();
    PassUntilTyped();
    // After the hurry the line must remain for at least this second at normal speed, or the player
    // could not read it. Line2 then follows without another touch.
    Pass(1);
    EXPECT_EQ(LineName(), "Line1");
    EXPECT_EQ(Clock::TimeScale(), 1);
    PassUntilLine("Line2");
}

// The line-up's places, and who stands in the light.
TEST_F(Stories, FiguresShareTheStageAndListenersStandInTheDark)
{
    Open("PopupboxScenario"_popup, 2);
    PassUntilLine("Line3");
    PassUntilTyped();
    const auto cast = Scene::Root().FindBelow("Cast");
    std::vector<float> places, scales;
    for (const auto* name : {"Aldric", "Lucan", "Isolde"}) {
        places.push_back(cast->Find(name)->transform.AnchoredPosition().x);
        scales.push_back(cast->Find(name)->transform.LocalScale().x);
    }
    // Three figures stand 375 apart around the middle one: 15 - 375 = -360 and 15 + 375 = 390. The
    // one at full size is the speaker; the listeners are drawn at 0.9.
    EXPECT_THAT(places, ElementsAre(-360, 15, 390));
    EXPECT_THAT(scales, ElementsAre(0.9f, 0.9f, 1));
}

TEST_F(Stories, WhoIsSimplyThereKeepsNobodyWaitingAndAFadingActionLeavesThePictureAsItIs)
{
    // LayTable comes before LayTemplate, since it makes the pack the test's own. The entrance is
    // given an actionTime of 9 for Aldric, who already stands in the cast, and the fade has an
    // image of its own besides the picture that it points to.
    LayTable({"scenario/scenario1", false}, "scenarioData", R"({"scenarioID": 1, "actionPrefab": [{"prefab": "Scene"},
        {"prefab": "Cast", "targetPrefab": "Scene"}, {"prefab": "Enter", "targetPrefab": "Scene", "inactor": ["Aldric"]},
        {"prefab": "Picture", "targetPrefab": "Scene"}, {"prefab": "Fade", "targetPrefab": "Scene"}]})");
    LayTemplate("scenario/scenario1", "scene.prefab", R"({"ScenarioBaseAction": {},
        "+Cast": {"ScenarioUnitSetting": {"unitList": ["Aldric"]}, "+Aldric": {"UnitDetailSkeletonHelper": {"detailID": 1}}},
        "+Enter": {"active": false, "ScenarioAppear": {"actionTime": 9}},
        "+Picture": {"active": false, "Image": {}, "ScenarioIlustrationStart": {"LayerType": "Back"}},
        "+Fade": {"active": false, "Image": {}, "ScenarioIlustrationAction": {"imgIlustration": "../Picture", "actionType": "FadeOut"}}})");
    Open("PopupboxScenario"_popup, 1);
    const auto part = [](std::string_view name) { return Scene::Root().FindBelow(name); };
    const auto isShown = [&](std::string_view name) { return part(name) && part(name)->IsShown(); };
    const auto alphaOf = [&](std::string_view name) { return part(name)->Get<Image>()->GetColor().a; };

    ASSERT_TRUE(PassUntil([&] { return isShown("Enter"); }));
    // After 0.3 of the entrance's 9 seconds the picture is already there, so the entrance of
    // somebody present holds nothing up.
    Pass(0.3);
    EXPECT_TRUE(isShown("Aldric") && isShown("Picture"));

    ASSERT_TRUE(PassUntil([&] { return isShown("Fade"); }));
    Pass(0.5);
    // The fade is under way on its own image while the picture keeps its full alpha. The lower
    // sibling index places the fade behind the cast, in the layer of the picture.
    EXPECT_LT(alphaOf("Fade"), 1);
    EXPECT_EQ(alphaOf("Picture"), 1);
    EXPECT_LT(part("Fade")->SiblingIndex(), part("Cast")->SiblingIndex()) << "a picture in the back is faded there";
}

// At any line, in whichever way, and pressed twice: it ends once, and the game goes on at its own speed.
TEST_F(Stories, AStoryEndsOnceAndLeavesTheSpeedNormal)
{
    const std::function<void()> ways[] = {
        [] { SimulatedInput::TapNamed("skip"), SimulatedInput::TapNamed("skip"); },
        [] { SimulatedInput::PressKey(Key::Escape), SimulatedInput::TapNamed("skip"); },
        [] { BMPopupBox::CloseAllPopupBox(); },
    };
    // Five moments times three ways make fifteen runs. The moments range from a story that has
    // hardly opened to one well under way.
    for (const auto& [type, seconds] : {std::pair("PopupboxScenario"_popup, 0.1),
                                        {"PopupboxScenario"_popup, 5.0},
                                        {"PopupboxWebtoon"_popup, 1.0},
                                        {"PopupboxWebtoon"_popup, 4.0},
                                        {"PopupboxMovie"_popup, 0.3}})
        for (const auto& end : ways) {
            Open(type, 1);
            Pass(seconds);
            // The touch may have set off a hurry, which gives the end a changed speed to put back.
            Touch();
            end();
            EXPECT_FALSE(IsOpen(type));
            // Comparing the whole trace with one name catches a missing end as well as a second
            // one.
            EXPECT_EQ(trace.Take(), EnumName(type));
            EXPECT_EQ(Clock::TimeScale(), 1);
        }
}

TEST_F(Stories, AfterwardsTheScreensMusicGoesOnUnlessTheScreenIsLeft)
{
    const auto sound = BMSound::Instance();
    sound->InitSound();
    // Starts a story that has music of its own and calls done when it ends. The second that passes
    // lets that music begin before it is checked.
    const auto play = [&](const std::function<void()>& done) {
        BMContents::StartStory(BMContents::GetStory(1, 2), done);
        Pass(1);
        EXPECT_EQ(sound->LastBackground(), "main6");
    };
    // Answers which music was started last once the skip has taken effect, including whatever the
    // story's done has set off.
    const auto skip = [&] {
        SimulatedInput::TapNamed("skip");
        return sound->LastBackground();
    };

    sound->PlayAudioClipBackground("main1");
    // The first story's end starts the second, and the second's end writes "end". So the first
    // skip finds main6 still playing, and only the second skip brings back main1.
    play([&] { play([this] { trace("end"); }); });
    EXPECT_EQ(skip(), "main6") << "another story follows";
    EXPECT_EQ(skip(), "main1");
    EXPECT_EQ(trace.Take(), "end");
    EXPECT_FALSE(IsOpen("PopupboxScenario"_popup));

    // Here the end loads another scene, so the music of the screen being left must not start again
    // and main6 stays the last.
    play([] { BMScene::LoadScene(SceneType::EUnitList); });
    EXPECT_EQ(skip(), "main6");
}

TEST_F(Stories, WhatIsMissingOrDamagedIsPassedOver)
{
    // Number 99 has no content, while scenario 2 gets JSON that breaks off and comic 1 gets text
    // that is no JSON. Both kinds must behave alike.
    LayTable({"scenario/scenario2", false}, "scenarioData", "{\"actionPrefab\": [");
    LayTable({"webtoon/webtoon1", false}, "webtoonData", "no comic");
    for (const auto& [type, number] : {std::pair("PopupboxScenario"_popup, 99),
                                       {"PopupboxScenario"_popup, 2},
                                       {"PopupboxWebtoon"_popup, 99},
                                       {"PopupboxWebtoon"_popup, 1},
                                       {"PopupboxMovie"_popup, 99}}) {
        Open(type, number);
        EXPECT_FALSE(IsOpen(type)) << EnumName(type) << number;
        // The end is reported although nothing was played, so whoever waits for the story goes on.
        EXPECT_EQ(trace.Take(), EnumName(type));
        EXPECT_THAT(TakeWarnings(), testing::Contains(HasSubstr("passed over"))) << EnumName(type) << number;
        TakeErrors();
    }
}

TEST_F(Stories, AnEntryWithoutItsActionIsPassedOver)
{
    // The scene itself and the last entry can be used. The three entries between them are each
    // expected to cost a warning and nothing more, and the last line must be spoken although its
    // actor is called Nobody too.
    LayTable({"scenario/scenario1", false}, "scenarioData", R"({"scenarioID": 1, "actionPrefab": [
        {"prefab": "Scene"}, {"prefab": "Nobody"}, {"prefab": "Line1", "targetPrefab": "Nobody"},
        {"prefab": "Preload", "targetPrefab": "Scene"}, {"prefab": "Line1", "targetPrefab": "Scene", "actor": ["Nobody"]}]})");
    Open("PopupboxScenario"_popup, 1);
    PassUntilLine("Line1");
    EXPECT_THAT(TakeWarnings(), SizeIs(testing::Ge(3u)));
    TakeErrors();
    Pass(LongWhile);
    EXPECT_EQ(trace.Take(), "PopupboxScenario") << "it ends by itself";
}

TEST_F(Stories, ADamagedBalloonIsPassedOver)
{
    // The balloon "Boxless" has a dialog but no box to go with it. The panel around it is whole,
    // so the comic must still run to its end.
    LayTable({"webtoon/webtoon1", false}, "webtoonData", R"({"webtoonID": 1, "actionPrefab": [
        {"prefab": "Dragon"}, {"prefab": "Boxless", "targetPrefab": "Dragon"}]})");
    LayTemplate("webtoon/webtoon1", "dragon.prefab", R"({"WebtoonCutBox": {}, "+Boxless": {"WebtoonDialog": {}}})");

    Open("PopupboxWebtoon"_popup, 1);
    Pass(LongWhile);
    EXPECT_EQ(trace.Take(), "PopupboxWebtoon") << "it ends by itself";
    EXPECT_THAT(TakeWarnings(), testing::Contains(HasSubstr("Boxless is passed over")));
    TakeErrors();
}

// Each touch shows a page: the rest of it comes in a hurry, and the next panel waits.
TEST_F(Stories, AComicIsReadPageByPage)
{
    Open("PopupboxWebtoon"_popup, 1);
    Tap("playBtn");
    Tap("touchPlayBtn");
    std::vector<std::size_t> panels;
    // Twelve touches are the limit if the comic does not end. Taking the trace also empties it, so
    // the end is noticed once, before the next touch.
    for (int touch = 0; touch < 12 && trace.Take().empty(); ++touch) {
        Touch();
        Pass(1);
        panels.push_back(Shown<WebtoonCutBox>().size());
    }
    // The count of panels shown after each touch. The fifth touch brings two at once, the sixth
    // adds none, and the seventh ends the comic, which leaves 0.
    EXPECT_THAT(panels, ElementsAre(1, 2, 3, 4, 6, 6, 0));
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(Stories, TheSkipQuestionAnswersOnceAndGoes)
{
    for (const auto& [button, answer] : {std::pair("OkBtn", "yes"), {"CancelBtn", "no"}}) {
        // The panel is taken from its pack and placed on a canvas directly, without the popup box
        // around it, so the test sets the title and listens to both answers itself.
        const auto panel = BMAsset::LoadAsObservable("common", "PopupboxCheckSkipScenario")
                               .Value()
                               ->Instantiate(InterfaceTest::OnCanvas(R"({"at": "fill"})"))
                               ->Get<PopupboxCheckSkipScenario>();
        panel->strTitle = "Skip";
        panel->subjectYes.Subscribe(&lifetime, [this] { trace("yes"); });
        panel->subjectNo.Subscribe(&lifetime, [this] { trace("no"); });
        Frames(2);
        Tap(button);
        // One button must give exactly its own answer; a second answer or the other one would show
        // in the trace.
        EXPECT_EQ(trace.Take(), answer);
        EXPECT_FALSE(panel->IsShown());
    }
}

// The tool of those who write stories.
TEST_F(Stories, AScenarioAndAComicCanBeTriedOut)
{
    // The tool is itself a template, which plays a scenario or a comic at the press of a button.
    // The second round also shows that it can be used again after a story was skipped.
    BMAsset::LoadAsObservable("scenes/sandbox", "StoryTest").Value()->Instantiate(nullptr);
    Frames(2);
    for (const auto& [button, type] :
         {std::pair("PlayScenario", "PopupboxScenario"_popup), {"PlayComic", "PopupboxWebtoon"_popup}}) {
        Tap(button);
        EXPECT_TRUE(IsOpen(type));
        Tap("skip");
        EXPECT_FALSE(IsOpen(type));
    }
}

// Every scene, in every language and shape of screen, to its end.
TEST_F(Stories, EveryLineCanBeReadInEveryLanguage)
{
    constexpr std::pair<int, int> Shapes[] = {{1280, 720}, {1280, 960}, {1680, 720}};
    int turn = 0;
    for (const Language language : EnumValues<Language>()) {
        SampleScreens::ChooseLanguage(language);
        // The texts are loaded after the language is chosen, and before the first scene in that
        // language opens.
        BMString::LoadStringInfo();
        for (int number = 1; number <= Scenarios; ++number) {
            // The turn runs on from one language to the next. Seven scenarios over three shapes
            // leave a remainder of 1, so scenario 1 is seen at 1280x720 in the first language, at
            // 1280x960 in the second (7 % 3 = 1) and at 1680x720 in the third (14 % 3 = 2).
            const auto [width, height] = Shapes[turn++ % std::size(Shapes)];
            Window::SetSize(width, height);
            Open("PopupboxScenario"_popup, number);
            std::string line;
            // At 0.1 a frame, 5000 frames allow 500 seconds; a scene that hangs then fails at the
            // check of the trace. The box is asked for directly, because the fixture's IsOpen
            // would let three more frames pass each time.
            for (int frame = 0; frame < 5000 && BMPopupBox::CheckPopupBox("PopupboxScenario"_popup); ++frame) {
                Frame::Step(0.1);
                // A line is inspected once, when its text is complete: frames without a line, with
                // one still typing or with the one just inspected are passed over.
                if (LineName() == line || !Line() || Line()->IsTyping())
                    continue;
                line = LineName();
                for (const auto& finding : Inspector::Look())
                    ADD_FAILURE() << number << " " << line << " " << BMString::LanguageTag(language) << ": "
                                  << finding.ToString();
            }
            EXPECT_EQ(trace.Take(), "PopupboxScenario");
        }
    }
    EXPECT_THAT(TakeErrors(), IsEmpty());
}

} // namespace
