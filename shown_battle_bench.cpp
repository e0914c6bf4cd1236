/*
 * Measures how long the frames of a whole battle take, with or without drawing. Each run installs
 * the game in a sandbox, prepares a fight and times the scene from loading until its units have
 * figures. It then waits until control opens, turns on auto play and times each frame alone. Game
 * time advances by a fixed step, so a slow machine plays as many steps as a fast one. The sorted
 * times become the counters of the benchmark.
 */
#include "account/auth.h"
#include "app/game.h"
#include "base/play_unit_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/control_step.h"
#include "battle/core/unit_loading.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "bench/sandbox.h"
#include "content/assets/asset.h"
#include "content/texts/language.h"
#include "data/player/local_settings.h"
#include "engine/platform/window.h"
#include "sample/server/examples/examples.h"
#include "sample/server/plain_battle_scene.h"
#include "sample/server/sample_world.h"

#include <benchmark/benchmark.h>

namespace {

constexpr double FrameSeconds = 1.0 / 60;
constexpr int MeasuredFrames = 30 * 60;
const PlainBattle Heroes{.dungeonID = 4, .heroes = {1, 2, 3, 4, 8}, .level = 30};

// Five monsters face the five heroes. Nobody falls, and the heroes begin with their special skills ready.
class CrowdedMode : public BattleMode {
public:
    CrowdedMode() : BattleMode(ContentsType::Dungeon, PlainBattle::StoryManaPerTurn) {}

    // The ids run from 1001 to 1005 in the order of the places: two monsters in front, three
    // behind. They take their level from Heroes, so changing it there moves both sides.
    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle&, UnitTeam team) override
    {
        using enum EUnitPosition;
        std::vector<PlayUnitInfo> units;
        for (std::int32_t id = 1001; const EUnitPosition place : {EFront_1, EFront_2, EBack_1, EBack_2, EBack_3})
            units.push_back({.team = team, .pos = place, .unitInfo = NPCUnitCreate(id++, Heroes.level, 1, 0, 0)});
        return units;
    }

    void CreatePlayUnit(BasePlayUnit& unit) override
    {
        // The base goes first, so that the values written below are the ones that stand.
        BattleMode::CreatePlayUnit(unit);
        unit.isTestUnit = true;
        unit.currentSKP = unit.maxSKP;
    }
};

// Uses the steady clock, which never jumps when the system's time is set. Whatever the work
// returns is dropped.
template<class F> double MillisecondsOf(F work)
{
    const auto began = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - began).count();
}

// Presenting is part of the step, so a measured frame includes it whenever a window is open.
void Step()
{
    Frame::Step(FrameSeconds);
    if (Window::IsOpen())
        Window::Present();
}

} // namespace

// The Crowded template names this component, so the name in that text and the class must change
// together. Only the mode differs from the base.
class CrowdedBattleScene : public PlainBattleScene {
public:
    FIELDS_OF(PlainBattleScene)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<CrowdedMode>(); }
};
COMPONENT(CrowdedBattleScene)

namespace {

// The template to show and what must be prepared before it is instantiated. The plain function
// pointer means that the lambdas can't capture anything.
struct Fight {
    const char* scene;
    void (*prepare)();
};

const Fight Crowded{R"({"template": "common:BattleScene", "CrowdedBattleScene": {}})", [] { Heroes.Prepare(); }};

// The heroes of two players against the last of the raids.
const Fight RaidParty{R"({"template": "scenes/worldraid:WorldRaidPlayPrefab"})", [] {
                          PlainBattle{.heroes = {5, 6, 7, 9, 10}, .level = 60, .tier = 6}.Prepare();
                          PlainBattle{.heroes = {1, 2, 3, 4, 8}, .level = 60, .tier = 6}.Prepare();
                          Examples::Of(SceneType::EWorldRaidMultyPlay).back().prepare();
                      }};

// Half a minute of auto play. Without a window nothing is drawn, which leaves rules, animation and layout.
void ShownBattle(benchmark::State& state, bool isDrawn, const Fight& fight)
{
    if (isDrawn && !Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    // The sandbox is made before the first pass and lives until the loop has ended, so it encloses
    // all that the game does.
    for (const Sandbox sandbox; auto _ : state) {
        Game::Install();
        BMAuth::State().selectLanguage = ToInt(Language::English);
        SampleWorld::InstallPacks();
        SampleWorld::LoadTables();
        BMUserInfo::LoadUserLocalInfo();
        // Some screen has always been drawn before a battle, so its shaders are built.
        const auto before = Template::Parse(R"({"template": "ListScreen"})", "before")->Instantiate(nullptr);
        Step();
        before->Destroy();
        fight.prepare();

        Link<PlayBaseScene> scene;
        state.counters["first_frame_ms"] = MillisecondsOf([&] {
            BMAsset::LoadAssetBundleAsObservable("common", DownloadPriorityType::IMMEDIATE);
            scene = Template::Parse(fight.scene, "battle")->Instantiate(nullptr)->Get<PlayBaseScene>();
            // The last unit's figure stands for all of them. The check for an empty list must come
            // before back(), which has no meaning on an empty list.
            while (!scene->mapObject || scene->battle->unitScriptList.empty() ||
                   !UnitFigure::Of(scene->battle->unitScriptList.back()))
                Step();
        });
        // These steps are in neither measurement: the first frame has been timed, and the frame
        // times begin only when units can be controlled.
        while (!scene->battle->isControlOpen)
            Step();
        UpdateAuto(*scene->battle, true);

        std::vector<double> times(MeasuredFrames);
        std::ranges::generate(times, [] { return MillisecondsOf(Step); });
        // Sorting turns positions into percentiles: of 1800 times, index 900 is the median, 1710
        // the 95th percentile and the last one the worst.
        std::ranges::sort(times);
        state.counters["median_ms"] = times[times.size() / 2];
        state.counters["p95_ms"] = times[times.size() * 95 / 100];
        state.counters["worst_ms"] = times.back();
    }
    // The limits are only told to the reader, and no counter is compared with them here. 16.7 ms
    // is one frame at 60 a second.
    state.SetLabel(isDrawn ? "limits: p95 16.7 ms, first frame 250 ms" : "limit: p95 1 ms");
    Window::Close();
}

// One iteration is enough, as it holds 1800 measured frames, and the counters describe just that
// one battle.
BENCHMARK_CAPTURE(ShownBattle, Drawn, true, Crowded)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK_CAPTURE(ShownBattle, RaidPartyDrawn, true, RaidParty)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK_CAPTURE(ShownBattle, NotDrawn, false, Crowded)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

} // namespace
