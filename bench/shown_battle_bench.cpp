/*
 * Plays a battle in its real scene and reports how long the frames take. A Fight pairs the
 * template of a scene with a function that sets the battle up; ShownBattle calls the function,
 * builds the scene, waits for the figures and then for control to open, turns on auto play and
 * records frames from there. For the crowded fight, CrowdedBattleScene puts CrowdedMode in place
 * of the scene's own mode.
 */
#include "base/play_unit_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/control_step.h"
#include "battle/core/unit_loading.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "bench/screen_measures.h"
#include "content/assets/asset.h"
#include "data/player/local_settings.h"
#include "sample/server/examples/examples.h"
#include "sample/server/plain_battle_scene.h"

namespace {

// Thirty seconds of game time, 1800 frames: a step counts as 1/60 s however long its work took.
constexpr int MeasuredFrames = 30 * 60;
const PlainBattle Heroes{.dungeonID = 4, .heroes = {1, 2, 3, 4, 8}, .level = 30};

// Five monsters face the five heroes. Nobody falls, and the heroes begin with their special skills ready.
class CrowdedMode : public BattleMode {
public:
    CrowdedMode() : BattleMode(ContentsType::Dungeon, PlainBattle::StoryManaPerTurn) {}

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
        // The base class comes first, so that it cannot overwrite the fields set here.
        BattleMode::CreatePlayUnit(unit);
        unit.isTestUnit = true;
        unit.currentSKP = unit.maxSKP;
    }
};

} // namespace

class CrowdedBattleScene : public PlainBattleScene {
public:
    FIELDS_OF(PlainBattleScene)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<CrowdedMode>(); }
};
// The template of Crowded names the scene by this name, so the two must be renamed together.
COMPONENT(CrowdedBattleScene)

namespace {

struct Fight {
    const char* scene;
    void (*prepare)();
};

const Fight Crowded{R"({"template": "common:BattleScene", "CrowdedBattleScene": {}})", [] { Heroes.Prepare(); }};

// The heroes of two players against the last of the raids.
const Fight RaidParty{
    R"({"template": "common:RaidBattleScene", "WorldRaidScene": {"UserProfile1p": null, "UserProfile2p": null}})", [] {
        PlainBattle{.heroes = {5, 6, 7, 9, 10}, .level = 60, .tier = 6}.Prepare();
        PlainBattle{.heroes = {1, 2, 3, 4, 8}, .level = 60, .tier = 6}.Prepare();
        Examples::Of(SceneType::EWorldRaidMultyPlay).back().prepare();
    }};

// Half a minute of auto play. Without a window nothing is drawn, which leaves rules, animation and layout.
void ShownBattle(benchmark::State& state, bool isDrawn, const Fight& fight)
{
    InSampleWorld(state, isDrawn, [&] {
        BMUserInfo::LoadUserLocalInfo();
        // Some screen has always been drawn before a battle, so its shaders are built.
        const auto before = Template::Parse(R"({"template": "ListScreen"})", "before")->Instantiate(nullptr);
        TimedStep();
        before->Destroy();
        fight.prepare();

        Link<PlayBaseScene> scene;
        double opening = TimedStep([&] {
            // Both fights take their template from "common", so the bundle is asked for before the
            // scene is built.
            BMAsset::LoadAssetBundleAsObservable("common", DownloadPriorityType::IMMEDIATE);
            scene = Template::Parse(fight.scene, "battle")->Instantiate(nullptr)->Get<PlayBaseScene>();
        });
        // The list is tested for being empty before back() is used. These steps count into the
        // first frame, since the battle does not stand until the last unit has its figure.
        while (!scene->mapObject || scene->battle->unitScriptList.empty() ||
               !UnitFigure::Of(scene->battle->unitScriptList.back()))
            opening += TimedStep();
        state.counters["first frame"] = opening;
        while (!scene->battle->isControlOpen)
            TimedStep();
        UpdateAuto(*scene->battle, true);

        std::vector<double> times(MeasuredFrames);
        std::ranges::generate(times, [] { return TimedStep(); });
        // The 95 % figure is index 1800 * 95 / 100 = 1710 of the sorted times, so the 89 frames
        // after it show only through the worst one.
        ReportFrames(state, times);
    });
    state.SetLabel(isDrawn ? "95 % of frames 16.7 ms, first frame 250 ms" : "95 % of frames 1 ms");
}

BENCHMARK_CAPTURE(ShownBattle, Drawn, true, Crowded)->Apply(Once);
BENCHMARK_CAPTURE(ShownBattle, RaidPartyDrawn, true, RaidParty)->Apply(Once);
BENCHMARK_CAPTURE(ShownBattle, NotDrawn, false, Crowded)->Apply(Once);

} // namespace
