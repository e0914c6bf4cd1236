/*
 * Measures three story popups inside a sample world: the work until a scenario's cast is on, the
 * frame times and late pictures while its lines play, and the frame times of a made-up comic. Each
 * benchmark opens its popup through OpenStory, then steps frames with TimedStep until a scene
 * object or CheckPopupBox ends the loop. The labels hold the targets as text; nothing here
 * compares a result with them.
 */
#include "base/enums/e_popupbox_type.h"
#include "bench/screen_measures.h"
#include "content/patch/asset_path.h"
#include "content/tables/table_loader.h"
#include "engine/draw/texture.h"
#include "engine/scene/scene.h"
#include "framework/popup_args/story.h"
#include "screens/story/scenario_dialog.h"
#include "screens/story/webtoon_cut_box.h"

#include <zip.h>

namespace {

constexpr int Panels = 40;
constexpr int PanelsInRow = 4;

// The number is set before the popup is shown, so it is already there for whatever reads
// storyValue on opening.
void OpenStory(EPopupboxType type, std::int32_t number)
{
    const auto story = Ref<PBStory>::Make(type);
    story->storyValue = number;
    BMPopupBox::ShowPopupBox(story);
}

// Counts afresh at each call, so the result can also fall; callers keep the last count or the
// greatest themselves.
template<class Action> std::size_t Shown()
{
    return Scene::Root().GetAllBelow<Action>(SceneObject::Search::ShownOnly).size();
}

// Up to the frame in which the cast stands ready; then, drawn, each line must find its pictures.
void StoryScene(benchmark::State& state)
{
    InSampleWorld(state, false, [&] {
        double work = TimedStep([] { OpenStory("PopupboxScenario"_popup, 6); });
        // FindBelow gives null until the cast exists, so that test has to come before IsOn.
        while (!Scene::Root().FindBelow("Cast") || !Scene::Root().FindBelow("Cast")->IsOn())
            work += TimedStep();
        state.counters["beginning"] = work;
    });
    state.SetLabel("beginning 250 ms");
}

void StoryLines(benchmark::State& state)
{
    InSampleWorld(state, true, [&] {
        // The switch belongs to the class and outlasts this world, so it is set back once the
        // popup has closed.
        Texture::SetAwaited(false);
        OpenStory("PopupboxScenario"_popup, 6);
        std::vector<double> times;
        int lateLines = 0;
        std::size_t lines = 0;
        do {
            times.push_back(TimedStep());
            const std::size_t shown = Shown<ScenarioDialog>();
            // Textures are asked about only in a step that brought more dialogs: with 2, 3 and 3
            // dialogs after three steps, the third step can't count as late.
            lateLines += shown > lines && Texture::AnyIsLate();
            lines = shown;
        } while (BMPopupBox::CheckPopupBox("PopupboxScenario"_popup));
        Texture::SetAwaited(true);
        state.counters["late lines"] = lateLines;
        ReportFrames(state, times);
    });
    state.SetLabel("late lines 0, 95 % of frames 16.7 ms");
}

// A page of panels with a painting, a figure and a balloon each, in the place of the sample's.
void MakeUpComic()
{
    std::string page = R"({"WebtoonBaseAction": {})";
    std::string script = R"({"webtoonID": 1, "actionPrefab": [{"prefab": "Cameras"})";
    for (int i = 0; i < Panels; ++i) {
        // Panel 6 lands in column 2 of row 1, at "2160,-600", with the picture "hut" and unit 12.
        // Doubled braces come out of fmt::format as single ones.
        page += fmt::format(R"(, "+Panel{0}": {{"template": "common:ComicPanel", "at": "{1},{2}", "active": false,
            "WebtoonCutBox": {{"actionType": "LeftIn", "endWaitTime": 0.2}},
            "/Picture": {{"Image": {{"sprite": "scenario/background:{3}"}}}},
            "/Window": {{"+Figure": {{"at": "bottom 470x470", "Image": {{"sprite": "units/unit_{4}:ch_{4}"}}}}}},
            "+Balloon": {{"template": "common:ComicBalloon", "active": true}}}})",
                            i, i % PanelsInRow * 1080, i / PanelsInRow * -600, i % 2 ? "pass" : "hut", i % 3 ? 3 : 12);
        // The script names each panel as the page does, without the plus sign.
        script += fmt::format(R"(, {{"prefab": "Panel{}", "targetPrefab": "Cameras"}})", i);
    }
    SampleWorld::LayTable({"webtoon/webtoon1", false}, "webtoonData", script + "]}");

    page += "}";
    // Without a create flag the pack has to exist already.
    zip_t* pack = zip_open((BMAssetPath::downloadTargetAssetBundle() + "webtoon/webtoon1").c_str(), 0, nullptr);
    // The source only points into the page's text and is read when the pack is closed, so the
    // string must live, unchanged, until then.
    zip_file_add(pack, "cameras.prefab", zip_source_buffer(pack, page.data(), page.size(), 0), ZIP_FL_OVERWRITE);
    zip_close(pack);
}

void Comic(benchmark::State& state)
{
    InSampleWorld(state, true, [&] {
        MakeUpComic();
        OpenStory("PopupboxWebtoon"_popup, 1);
        std::vector<double> times;
        std::size_t panels = 0;
        do {
            times.push_back(TimedStep());
            // The greatest number shown at one time, not the sum over the comic.
            panels = std::max(panels, Shown<WebtoonCutBox>());
        } while (BMPopupBox::CheckPopupBox("PopupboxWebtoon"_popup));
        state.counters["panels"] = static_cast<double>(panels);
        ReportFrames(state, times);
    });
    state.SetLabel("95 % of frames 16.7 ms");
}

BENCHMARK(StoryScene)->Apply(Once);
BENCHMARK(StoryLines)->Apply(Once);
BENCHMARK(Comic)->Apply(Once);

} // namespace
