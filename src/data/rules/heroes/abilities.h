#pragma once

#include "base/enums/heroes/e_unit_ability_type.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "data/rules/heroes/role_stats.h"
#include "data/rules/items/item_stats.h"
#include "engine/core/ref.h"

struct BRDungeonMonsterData;
struct BRUnitInfoAndItem;
struct LevelUpStat;
struct PassiveGroupTargetEffectInfo;
struct TierUpStat;
struct UnitInfo;

// A hero's abilities, layer by layer. What all abilities share is looked up once, so ask one of these for many of them.
// It refers to the hero and the role stats, and must not outlive them.
class HeroAbilities {
public:
    HeroAbilities(const BRUnitInfoAndItem& hero, const RoleStatMap& roleStats);

    // From rareness, level, tier, awakening and role stats.
    double Own(EUnitAbilityType type) const;
    // With equipment and set bonuses: what a battle starts from.
    double Total(EUnitAbilityType type) const;
    // With the passives that are always on: what the screens show.
    double Displayed(EUnitAbilityType type) const;

private:
    const BRUnitInfoAndItem& hero;
    const RoleStatMap& roleStats;
    Ref<const UnitInfo> row;
    Ref<const LevelUpStat> level;
    Ref<const TierUpStat> tier;
    std::array<float, static_cast<std::size_t>(EUnitAbilityType::Max)> awakening{};
    ItemStats items;
    std::vector<Ref<const PassiveGroupTargetEffectInfo>> passives;
};

namespace BMUnit {

// The constants of the armour term of the damage formula: armour is set against R1 + R2 x level.
inline constexpr float GetArmorR1 = 180.0f;
inline constexpr float GetArmorR2 = 20.0f;

Ref<const LevelUpStat> GetUnitLvUpStatInfo(std::int32_t lvStatType, std::int32_t level);
Ref<const TierUpStat> GetUnitTierUpStatInfo(std::int32_t tier);
float GetUnitBaseStat(std::int32_t unitID, std::int32_t rareness, EUnitAbilityType type);
// The value within the limits of its ability.
double CheckAbilltyMaxValue(EUnitAbilityType type, double value);

// One ability at a time; see HeroAbilities for the layers.
double GetUnitAbility(EUnitAbilityType type, const BRUnitInfoAndItem& hero, const RoleStatMap& roleStats);
double GetTotalAbility(EUnitAbilityType type, const BRUnitInfoAndItem& hero, const RoleStatMap& roleStats);
double GetTotalAbility(EUnitAbilityType type, const BRDungeonMonsterData& monster, const RoleStatMap& roleStats);
// Without purchases, the role stats are the local player's. No hero gives 0.
double GetTotalAbilityPassiveView(EUnitAbilityType type, const Ref<const BRUnitInfoAndItem>& hero);
double GetTotalAbilityPassiveView(EUnitAbilityType type, const Ref<const BRUnitInfoAndItem>& hero,
                                  const std::vector<Ref<BRAwakenStat>>& purchases);

} // namespace BMUnit
