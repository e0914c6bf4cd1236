/*
 * Times hero rules without a screen: the total power of a thousand heroes, the checks before an
 * upgrade, and the loading of the hero and commander tables. A measure first builds a World,
 * because the rules read the player state and the tables that it fills. The making of heroes and a
 * trial of the results also come before the timed loop, so they do not count in the figures.
 */
#include "base/records/account/br_resource_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/commanders/tables.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "engine/core/coding/cipher.h"
#include "engine/core/files.h"
#include "sample/server/sample_world.h"
#include "tests/support/sample_heroes.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {

using namespace SampleHeroes;

// The sample world, with a player of high rank who can pay for everything.
class World {
public:
    World()
    {
        Files::SetDataFolder(folder);
        SampleWorld::InstallPacks();
        SampleWorld::LoadTables();
        BMUserInfo::State().Exp = 9'000'000;
        BMUserInfo::SetAwakenStat(RoleStats());
        using enum ResourceType;
        // Pairs of a type and an id, a million of each. Item 10105 is the one that the Item check
        // upgrades, so the two must change together.
        for (const auto& [type, id] : {std::pair(Gold, -1),
                                       {LvUpMet, -1},
                                       {TierUpMet, -1},
                                       {Cash, -1},
                                       {GroupSplit, 4},
                                       {UnitPieces, Aldric},
                                       {Item, 10105}})
            BMUserInfo::AddResource(Ref<BRResourceInfo>::Make(type, id, -1, 1'000'000));
    }

    ~World()
    {
        ResetManagers();
        Files::Delete(folder);
    }

private:
    // Members are set before the constructor's body, which needs the path at once. The GUID keeps
    // two runs at the same time out of each other's folder.
    const std::string folder = std::filesystem::temp_directory_path() / ("aldervane-bench-" + NewGuid());
};

std::vector<Ref<BRUnitInfo>> ThousandHeroes()
{
    std::vector<Ref<BRUnitInfo>> heroes;
    for (std::int32_t index = 0; index < 1000; ++index) {
        heroes.push_back(FullyEquipped());
        // IDs run from 1 to 8 and levels from 1 to 65: index 64 gives ID 1 at level 65, index 65
        // gives ID 2 at level 1. As 8 and 65 share no factor, a pair comes back only after 520
        // heroes.
        heroes.back()->ID = 1 + index % 8;
        heroes.back()->Level = 1 + index % 65;
    }
    return heroes;
}

// The formula as it reads, with each ability evaluated from the ground up.
double PlainPower(const Ref<BRUnitInfo>& owned)
{
    using enum EUnitAbilityType;
    const auto hero = BRUnitInfoAndItem::CreateUnitInfo(owned);
    const auto shown = [&](EUnitAbilityType type) { return BMUnit::GetTotalAbilityPassiveView(type, hero); };
    const double attack = shown(AP);
    // At level 30 the armor is divided by 30 * 20 + 180 = 780. TotalPowerOf1000Heroes compares
    // with !=, so regrouping terms or turning a float into a double here can shift the last bit
    // and make it skip.
    const double breaking = shown(ArmorBreak) * (shown(Armor) / (static_cast<float>(hero->Level) * 20 + 180));
    const double offence = (attack + attack * shown(SkillDamage)) +
                           (attack * shown(CriticalRatio)) * (shown(CriticalBaseDamage) + shown(CriticalDamage));
    const double defence = (shown(HP) / 6) * ((shown(BlockEffect) * 0.67f + (shown(DamageReduction) + breaking)) + 1);
    return offence * (shown(Precision) * 0.67f + (breaking + 1)) + defence;
}

// As a list does it: hero by hero, from the records of the store.
void TotalPowerOf1000Heroes(benchmark::State& state)
{
    const World world;
    const auto heroes = ThousandHeroes();
    for (const auto& hero : heroes)
        if (BMUnit::GetTotalPower(hero) != PlainPower(hero))
            return state.SkipWithError("differs from the plain evaluation");

    for (auto _ : state)
        for (const auto& hero : heroes)
            benchmark::DoNotOptimize(BMUnit::GetTotalPower(hero));
    state.SetLabel("10 ms");
}
BENCHMARK(TotalPowerOf1000Heroes)->Unit(benchmark::kMillisecond);

void TotalPowerOf1000HeroesPlainly(benchmark::State& state)
{
    const World world;
    const auto heroes = ThousandHeroes();
    for (auto _ : state)
        for (const auto& hero : heroes)
            benchmark::DoNotOptimize(PlainPower(hero));
}
BENCHMARK(TotalPowerOf1000HeroesPlainly)->Unit(benchmark::kMillisecond);

// Each check passes, so it runs through all its conditions.
void UpgradeCheck(benchmark::State& state, BMError (*check)(const BRUnitInfo&))
{
    const World world;
    const auto hero = FullyEquipped();
    if (check(*hero) != BMError::None)
        return state.SkipWithError("the check refuses");

    // Neither the hero nor the player's means are renewed between calls, so a check must not pay
    // or change the hero, or later answers could be refusals.
    for (auto _ : state)
        benchmark::DoNotOptimize(check(*hero));
    state.SetLabel("2000 ns");
}
BENCHMARK_CAPTURE(UpgradeCheck, Level, BMUnit::CheckLevelUp);
BENCHMARK_CAPTURE(UpgradeCheck, Tier, BMUnit::CheckTierUp);
// Lambdas fit checks with further arguments to the one signature. They capture nothing, as they
// must turn into plain function pointers.
BENCHMARK_CAPTURE(UpgradeCheck, Grade, [](const BRUnitInfo& hero) { return BMUnit::CheckGradeUp(hero, hero.Grade + 1); });
BENCHMARK_CAPTURE(UpgradeCheck, Awakening, [](const BRUnitInfo& hero) { return BMUnit::CheckAwakenLean(hero, 12); });
BENCHMARK_CAPTURE(UpgradeCheck, Item, [](const BRUnitInfo&) { return BMUnit::CheckUpgradeItem(10105, 1, false); });
BENCHMARK_CAPTURE(UpgradeCheck, ArtifactOption,
                  [](const BRUnitInfo& hero) { return BMUnit::CheckArtifactRandomStatUpgrade(*hero.vecArtifactInfo[0], 0); });

void LoadHeroTables(benchmark::State& state)
{
    // World has loaded the tables already, so even the first timed pass is a repeated load.
    const World world;
    for (auto _ : state) {
        RunToEnd(BMUnit::LoadUnitInfo());
        RunToEnd(BMCommander::LoadCommanderInfo());
    }
    state.SetLabel("150 ms");
}
BENCHMARK(LoadHeroTables)->Unit(benchmark::kMillisecond);

} // namespace
