/*
 * Combines what a hero's equipment gives into one value per stat. An item's stats, random options
 * and matching unique effects are fed through Add, which picks the combining rule by stat type;
 * the whole-hero version repeats this per item and finishes with the set effects. GetItemAbility
 * reads from the finished table, while GetItemPassiveList gathers skill numbers instead of
 * amounts.
 */
#include "data/rules/items/item_stats.h"

#include "content/rows/possessions/artifact_rows.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/items/common_item_info.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sets.h"
#include "engine/core/numbers.h"

namespace {

// Whether an item's or an artifact's unique effect is meant for this hero.
template<class Effect> bool Applies(const Effect& effect, const BRUnitInfo& hero)
{
    // An unknown hero fails this test too, so the effect is left out.
    return BMUnit::CheckUseCondition(hero.ID, hero.Grade, effect.Unique_Type, effect.Unique_Value) == UseConditionResult::Met;
}

} // namespace

ItemStats ItemStats::Of(const BRUnitInfoAndItem& hero, const CommonItemInfo& item)
{
    ItemStats stats;
    stats.Add(item.statEffect);
    stats.Add(item.randomStat);
    for (const auto& effect : item.UniqueStatEffect)
        if (Applies(*effect, hero))
            stats.Add(effect->GetStatList());
    for (const auto& effect : item.uniqueArtifactStatEffect)
        if (Applies(*effect, hero))
            stats.Add(effect->GetStatList());
    return stats;
}

// Each item is summed by itself first: in single precision the grouping shows in the result.
ItemStats ItemStats::Of(const BRUnitInfoAndItem& hero)
{
    ItemStats stats;
    for (const auto& item : hero.itemList) {
        const ItemStats ofItem = Of(hero, *item);
        // The item's totals go through Add again, so a stat where the largest counts is compared
        // across items and not summed.
        for (std::size_t type = 0; type < stats.values.size(); ++type)
            stats.Add(static_cast<EUnitItemAbilityType>(type), ofItem.values[type]);
    }
    stats.Add(BMUnit::GetEquipSetEffect(hero.itemList));
    return stats;
}

float ItemStats::operator[](EUnitItemAbilityType type) const
{
    const auto index = static_cast<std::size_t>(type);
    return index < values.size() ? values[index] : 0;
}

void ItemStats::Add(EUnitItemAbilityType type, float value)
{
    // A negative number turns into a huge index here, so the single upper bound check also catches
    // -1.
    const auto index = static_cast<std::size_t>(type);
    if (index >= values.size())
        return;
    float& total = values[index];
    // Contributions of 10 and 15 give 25 for a summed stat and 15 for one where the largest
    // counts. The latter starts from 0, so it can't end below that.
    total = BMUnit::CheckAbillityType(type) == EAbilitySumType::Sum ? total + value : std::max(total, value);
}

void ItemStats::Add(const std::vector<StatEffect>& stats)
{
    for (const StatEffect& stat : stats)
        Add(stat.stat_Type, stat.stat_Effect);
}

namespace BMUnit {

EAbilitySumType CheckAbillityType(EUnitItemAbilityType type)
{
    using enum EUnitItemAbilityType;
    const bool largestCounts = type == TargetAP_Ratio_Boss || type == TargetAP_Ratio_Hero || type == TargetAP_Ratio_Entimental;
    return largestCounts ? EAbilitySumType::Reset : EAbilitySumType::Sum;
}

float GetItemAbility(EUnitItemAbilityType type, const BRUnitInfoAndItem& hero)
{
    // This combines all the equipment to read one stat; to read several, build ItemStats once and
    // index it.
    return ItemStats::Of(hero)[type];
}

float GetItemAbility(EUnitItemAbilityType type, const BRUnitInfoAndItem& hero, const Ref<const CommonItemInfo>& item)
{
    return item ? ItemStats::Of(hero, *item)[type] : 0;
}

std::vector<std::int32_t> GetItemPassiveList(const BRUnitInfoAndItem& hero)
{
    std::vector<std::int32_t> passives;
    const auto collect = [&](const std::vector<StatEffect>& stats) {
        // For PassiveSkill, stat_Effect holds a passive's ID as a float, which is why it is
        // truncated and listed, not added up.
        for (const StatEffect& stat : stats)
            if (stat.stat_Type == EUnitItemAbilityType::PassiveSkill)
                passives.push_back(Truncate(stat.stat_Effect));
    };
    for (const auto& item : hero.itemList) {
        collect(item->statEffect);
        for (const auto& effect : item->UniqueStatEffect)
            if (Applies(*effect, hero))
                collect(effect->GetStatList());
    }
    collect(GetEquipSetEffect(hero.itemList));
    return passives;
}

} // namespace BMUnit
