/*
 * Turns the stat columns of rows into `StatEffect` lists and merges item records. Column pairs go
 * through `FilledStats`, while set bonuses are picked by piece count. `SetInfo` builds on
 * `SetInfoNotStatEffect`, so a change to what the latter keeps affects both.
 */
#include "content/rows/possessions/item_rows.h"

Ref<ItemUniqueEffectInfoTable> ItemUniqueEffectInfoTable::CopyInfo() const
{
    return Ref<ItemUniqueEffectInfoTable>::Of(*this);
}

std::vector<StatEffect> ItemUniqueEffectInfoTable::GetStatList() const
{
    return FilledStats({{stat_Type_1, stat_Effect_1}, {stat_Type_2, stat_Effect_2}, {stat_Type_3, stat_Effect_3}});
}

std::vector<StatEffect> SetEffectInfo::GetStatList(std::int32_t reqCnt) const
{
    std::vector<StatEffect> stats;
    // Thresholds add up: with bonuses at 2 and 4 pieces, a count of 4 returns both and a count of
    // 3 only the first.
    for (const auto& effect : setEffect)
        if (effect->req_Count <= reqCnt)
            stats.push_back({static_cast<EUnitItemAbilityType>(effect->stat_Type), effect->stat_Effect});
    return stats;
}

std::vector<StatEffect> FilledStats(std::initializer_list<std::pair<std::int32_t, float>> columns)
{
    std::vector<StatEffect> stats;
    // Only the type is tested: {-1, 5} is dropped, while {3, 0} stays, and so does a type of 0.
    for (const auto& [type, effect] : columns)
        if (type != -1)
            stats.push_back({static_cast<EUnitItemAbilityType>(type), effect});
    return stats;
}

void ItemInfo::SetInfoNotStatEffect(const ItemInfo& source)
{
    // Starting from a full copy means that a field added to `ItemInfo` is taken over by default;
    // one that must survive has to be put back here before the final assignment.
    ItemInfo merged = source;
    merged.statEffect = std::move(statEffect);
    merged.UniqueStatEffect = std::move(UniqueStatEffect);
    merged.FixRandStatGroup = FixRandStatGroup;
    merged.DuplicateEquipGroup = DuplicateEquipGroup;
    *this = std::move(merged);
}

void ItemInfo::SetInfo(const ItemInfo& source)
{
    SetInfoNotStatEffect(source);
    statEffect.insert(statEffect.end(), source.statEffect.begin(), source.statEffect.end());
    for (const auto& unique : source.UniqueStatEffect)
        UniqueStatEffect.push_back(unique->CopyInfo());
}
