/*
 * Measures the inventory with a thousand artifacts, in one of two ways. Drawn, it scrolls the list
 * to its end and reports the frames; not drawn, it presses tabs, sale and filter buttons and
 * reports the summed work of each. The presses build on each other, so their order matters.
 */
#include "bench/screen_measures.h"
#include "data/player/possessions/artifacts.h"
#include "engine/scene/scene.h"
#include "framework/scene_args/tabs.h"
#include "screens/inventory/inventory_scene_init.h"

namespace {

constexpr std::size_t ArtifactCount = 1000;
constexpr int FramesOfAStep = 10; // a filter rests for six before it acts
constexpr float ScrollStep = 50;  // units a frame: a hard flick

void MakeUpArtifacts()
{
    const auto owned = BMUserInfo::GetArtifactList();
    // Copies the artifacts already owned in turn: with 40 of them, number 40 is a copy of the
    // first and 41 of the second. At least one has to be owned.
    for (std::size_t i = owned.size(); i < ArtifactCount; ++i) {
        const auto artifact = owned[i % owned.size()].Clone();
        // A clone would otherwise share the UID of its original. Number 40 gets 1,000,040.
        artifact->UID = 1'000'000 + static_cast<std::int64_t>(i);
        BMUserInfo::AddArtifact(artifact);
    }
}

// The work of the press and of the frames that follow it.
template<class Control> double TimedPress(std::string_view name, Link<SceneObject> within)
{
    // Found before the timed step, so that the search does not count. Searching only below the
    // given object settles which control is meant if a name occurs twice.
    const auto control = within->FindBelow(name)->Get<Control>();
    double work = TimedStep([control] { control->Press(); });
    for (int frame = 1; frame < FramesOfAStep; ++frame)
        work += TimedStep();
    return work;
}

void MeasurePresses(benchmark::State& state, const InventorySceneInit& scene)
{
    const auto root = scene.Object();
    // The scene opens on the artifacts, so two other tabs are pressed first; only then is the
    // third press a real change back to the long list.
    TimedPress<Button>("HeroPieceBtn", root);
    TimedPress<Button>("EtcBtn", root);
    state.counters["changing the tab"] = TimedPress<Button>("ArtipactBtn", root);
    TimedPress<Toggle>("SellToggle", root);
    TimedPress<Button>("SortFilterBtn", root);
    state.counters["choosing a whole grade"] = TimedPress<Button>("ATypeBtn", root->FindBelow("CardSale"));
    // Together with the filtered count below, it shows whether the presses had an effect, as a
    // time alone would not.
    state.counters["chosen"] = double(root->FindBelow("CardSale")->GetBelow<InventoryList>()->Items().size());
    state.counters["filtering"] = TimedPress<Toggle>("GradeAToggle", scene.weaponSortFilterUI->Object());
    state.counters["filtered"] = double(scene.list->Items().size());
}

void MeasureScrolling(benchmark::State& state, ScrollArea& area)
{
    std::vector<double> times;
    // The position falls to 0 at the end of the list, so the number of frames follows from its
    // length: 10,000 units make 200 frames.
    while (area.NormalizedPosition().y > 0)
        times.push_back(TimedStep([&] { area.SetContentPosition(area.ContentPosition() + Vec2{0, ScrollStep}); }));
    ReportFrames(state, times);
}

void Inventory(benchmark::State& state, bool isDrawn)
{
    AsVeteran(state, isDrawn, [&] {
        MakeUpArtifacts();
        TimedSceneChange(Ref<SAInventory>::Make(ETAP_TYPE::ARTIPACT));
        TimedStep();

        const auto scene = Scene::Root().GetBelow<InventorySceneInit>();
        if (isDrawn)
            MeasureScrolling(state, *scene->list->Object()->Get<ScrollArea>());
        else
            MeasurePresses(state, *scene);
    });
    state.SetLabel(isDrawn ? "95 % of frames 16.7 ms" : "changing the tab 30 ms, choosing a whole grade 30 ms, filtering 30 ms");
}

BENCHMARK_CAPTURE(Inventory, Scrolling, true)->Apply(Once);
BENCHMARK_CAPTURE(Inventory, Presses, false)->Apply(Once);

} // namespace
