/*
 * Works out a hero's ability values in layers, each built on the one below. The constructor
 * gathers once what the abilities share: the hero's row, its level and tier rows, the summed
 * awakening bonuses, the item stats and the passives. Own computes the hero's growth, Total puts
 * the items on top, and Displayed runs the passives over Total. The functions in BMUnit supply the
 * rows and limits for this, and wrap the class for callers that want a single value.
 */
#include "data/rules/heroes/abilities.h"

#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/tables/row_search.h"
#include "data/player/possessions/awakening.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/items/common_item_info.h"

namespace {

constexpr double MaxDamageReduction = 0.7f;

// One of the four abilities that grow with level and tier, and that items raise by a share too.
struct MainAbility {
    float LevelUpStat::* levelFactor;
    float TierUpStat::* tierFactor;
    EUnitItemAbilityType flatStat;
    EUnitItemAbilityType ratioStat;
};

const MainAbility* AsMainAbility(EUnitAbilityType type)
{
    using enum EUnitItemAbilityType;
    // Indexed by the ability's number, so the rows must keep the order of the enumeration, with AP
    // at 0.
    static constexpr MainAbility ByType[] = {
        {&LevelUpStat::atk, &TierUpStat::atk, AP, AP_Ratio},
        {&LevelUpStat::hp, &TierUpStat::hp, HP, HP_Ratio},
        {&LevelUpStat::armor, &TierUpStat::armor, Armor, Armor_Ratio},
        {&LevelUpStat::speed, &TierUpStat::speed, SPEED, SPEED_Ratio},
    };
    return type >= EUnitAbilityType::AP && type <= EUnitAbilityType::SPEED ? &ByType[ToInt(type)] : nullptr;
}

// The item stat of the same name as one of the other abilities. The defences against roles have none.
std::optional<EUnitItemAbilityType> ItemStatOf(EUnitAbilityType type)
{
    using Ability = EUnitAbilityType;
    using Stat = EUnitItemAbilityType;
    // Both enumerations list these runs in the same order.
    struct Run {
        Ability first;
        Ability last;
        Stat firstStat;
    };
    static constexpr Run Runs[] = {
        {Ability::SkillDamage, Ability::DamageReduction, Stat::SkillDamage},
        {Ability::CountAttack, Ability::CCImmunePrecision, Stat::CountAttack},
        {Ability::TargetAP_Ratio_RoleplayType0, Ability::TargetAP_Ratio_RoleplayType3, Stat::TargetAP_Ratio_RoleplayType0},
        {Ability::TargetAP_Ratio_RoleplayType4, Ability::TargetAP_Ratio_RoleplayType5, Stat::TargetAP_Ratio_RoleplayType4},
        {Ability::TargetAP_Ratio_Boss, Ability::TargetAP_Damage_Entimental, Stat::TargetAP_Ratio_Boss},
    };
    // The distance from the start of a run carries over: an ability two places after first gives
    // the stat two places after firstStat. A value inserted into one enumeration alone would shift
    // the rest of its run.
    for (const Run& run : Runs)
        if (type >= run.first && type <= run.last)
            return static_cast<Stat>(ToInt(run.firstStat) + ToInt(type) - ToInt(run.first));
    return std::nullopt;
}

} // namespace

HeroAbilities::HeroAbilities(const BRUnitInfoAndItem& hero, const RoleStatMap& roleStats)
    : hero(hero), roleStats(roleStats), row(BMUnit::ExpectedUnitInfo(hero.ID))
{
    if (!row)
        return;
    level = Expected(BMUnit::GetUnitLvUpStatInfo(row->LevelStatTbl, hero.Level), "lvUpStat", hero.Level);
    tier = Expected(BMUnit::GetUnitTierUpStatInfo(hero.Tier), "tierUpStat", hero.Tier);
    // Several nodes may raise the same ability, so the effects add up. GetAwakenBonusStat drops
    // stat types outside the enumeration, which keeps this index in range.
    for (const UnitStatEffect& bonus : BMUnit::GetAwakenBonusStat(hero))
        awakening[ToInt(bonus.stat_Type)] += bonus.stat_Effect;
    items = ItemStats::Of(hero);
    passives = BMUnit::GetPassiveViewGroups(*row, BMUnit::GetPassiveList(hero));
}

double HeroAbilities::Own(EUnitAbilityType type) const
{
    if (!row || type < EUnitAbilityType::AP || type >= EUnitAbilityType::Max)
        return 0;
    double base = BMUnit::GetUnitBaseStat(hero.ID, hero.currentRareness, type);
    if (const MainAbility* main = AsMainAbility(type)) {
        // A main ability without its level or tier row is 0 altogether, awakening and role stats
        // included.
        if (!level || !tier)
            return 0;
        // A base of 100, a level factor of 2 and a tier factor of 1.5 make 300. Awakening and role
        // stats are added afterwards and do not grow with level or tier: 30 and 20 more make 350.
        base = base * (*level).*main->levelFactor * (*tier).*main->tierFactor;
    }
    const double role = BMUnit::GetPlayUnitAwakenRoleStat(static_cast<EUnitRoleplayType>(row->RoleType), type, roleStats);
    return role + (base + awakening[ToInt(type)]);
}

double HeroAbilities::Total(EUnitAbilityType type) const
{
    // The ratio works on the whole sum: 350 from Own, 50 flat and a ratio of 0.1 give 400 x 1.1 =
    // 440.
    if (const MainAbility* main = AsMainAbility(type))
        return (Own(type) + items[main->flatStat]) * (items[main->ratioStat] + 1.0f);
    const auto stat = ItemStatOf(type);
    // An ability without an item stat gives 0 here, even where Own gives more.
    return stat ? BMUnit::CheckAbilltyMaxValue(type, Own(type) + items[*stat]) : 0;
}

double HeroAbilities::Displayed(EUnitAbilityType type) const
{
    // Total has already limited some values, but the passives work on its result, so the limits
    // are applied once more.
    return BMUnit::CheckAbilltyMaxValue(type, BMUnit::GetTotalAbilityPassiveView(type, Total(type), passives));
}

namespace BMUnit {

Ref<const LevelUpStat> GetUnitLvUpStatInfo(std::int32_t lvStatType, std::int32_t level)
{
    return heroTables->levelUpStatInfo.Get({lvStatType, level});
}

Ref<const TierUpStat> GetUnitTierUpStatInfo(std::int32_t tier)
{
    return heroTables->tierUpStatInfo.Get(tier);
}

float GetUnitBaseStat(std::int32_t unitID, std::int32_t rareness, EUnitAbilityType type)
{
    const auto row = heroTables->unitRarenessStatInfo.Get(Type3Key::GetKey(unitID, rareness, type));
    return row ? row->statEffect : 0;
}

double CheckAbilltyMaxValue(EUnitAbilityType type, double value)
{
    // DamageReduction is held on both sides: 0.9 becomes 0.7 and -0.1 becomes 0. CCImmune has only
    // a floor and ArmorBreak only a ceiling.
    switch (type) {
    case EUnitAbilityType::DamageReduction: return std::clamp(value, 0.0, MaxDamageReduction);
    case EUnitAbilityType::CCImmune: return std::max(value, 0.0);
    case EUnitAbilityType::ArmorBreak: return std::min(value, 1.0);
    default: return value;
    }
}

double GetUnitAbility(EUnitAbilityType type, const BRUnitInfoAndItem& hero, const RoleStatMap& roleStats)
{
    return HeroAbilities(hero, roleStats).Own(type);
}

double GetTotalAbility(EUnitAbilityType type, const BRUnitInfoAndItem& hero, const RoleStatMap& roleStats)
{
    return HeroAbilities(hero, roleStats).Total(type);
}

double GetTotalAbility(EUnitAbilityType type, const BRDungeonMonsterData& monster, const RoleStatMap& roleStats)
{
    // The created hero is a temporary that lives until this expression ends, which is as long as
    // the references inside HeroAbilities are used.
    return GetTotalAbility(type, *BRUnitInfoAndItem::CreateUnitInfo(monster), roleStats);
}

double GetTotalAbilityPassiveView(EUnitAbilityType type, const Ref<const BRUnitInfoAndItem>& hero)
{
    return hero ? HeroAbilities(*hero, BMUserInfo::GetLocalUserUnitAwakenRoleStat()).Displayed(type) : 0;
}

double GetTotalAbilityPassiveView(EUnitAbilityType type, const Ref<const BRUnitInfoAndItem>& hero,
                                  const std::vector<Ref<BRAwakenStat>>& purchases)
{
    return hero ? HeroAbilities(*hero, GetUnitAwakenRoleStat(purchases)).Displayed(type) : 0;
}

} // namespace BMUnit
