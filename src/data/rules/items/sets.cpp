/*
 * Counts the worn pieces of item sets and derives the bonuses and display texts that follow.
 * Pieces of different kinds are first converted to CommonItemInfo, so that one count by setID
 * covers them all. That count selects the stats in GetEquipSetEffect and decides in GetSetOption
 * which tiers are shown as reached.
 */
#include "data/rules/items/sets.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/items/common_item_info.h"
#include "data/rules/items/items.h"
#include "data/rules/items/tables.h"

namespace BMUnit {

namespace {

constexpr std::int32_t NoSet = -1;
constexpr std::int32_t WornOfAllText = 1292;

std::int32_t WornCount(std::int32_t setID, const BRUnitInfo& hero)
{
    return GetEquipSetCount(
        setID, GetConvertCommonItemInfo(hero.vecEquipInfo, hero.vecArtifactInfo, hero.vecSceneCardInfo, hero.vecAccessory));
}

} // namespace

Ref<const SetEffectInfo> GetSetEffectInfo(std::int32_t setID)
{
    return itemTables->itemSetEffect.Get(setID);
}

std::int32_t GetEquipSetCount(std::int32_t setID, const std::vector<Ref<CommonItemInfo>>& items)
{
    // Items outside a set may share the -1, and without this test they would be counted together
    // as one set.
    if (setID == NoSet)
        return 0;
    return static_cast<std::int32_t>(std::ranges::count_if(items, [&](const auto& item) { return item->setID == setID; }));
}

std::vector<StatEffect> GetEquipSetEffect(std::int32_t setID, const std::vector<Ref<CommonItemInfo>>& items)
{
    const auto set = GetSetEffectInfo(setID);
    return set ? set->GetStatList(GetEquipSetCount(setID, items)) : std::vector<StatEffect>{};
}

// A set counts once, at its first piece.
std::vector<StatEffect> GetEquipSetEffect(const std::vector<Ref<CommonItemInfo>>& items)
{
    std::vector<StatEffect> bonuses;
    for (auto piece = items.begin(); piece != items.end(); ++piece) {
        const std::int32_t setID = (*piece)->setID;
        // For pieces of sets 5, 5 and 7, the second is skipped because an earlier piece has the
        // same id, so set 5 adds its bonus once, already based on both pieces.
        if (std::none_of(items.begin(), piece, [&](const auto& earlier) { return earlier->setID == setID; }))
            std::ranges::copy(GetEquipSetEffect(setID, items), std::back_inserter(bonuses));
    }
    return bonuses;
}

std::optional<SetOption> GetSetOption(const BRResourceInfo& item, const Ref<const BRUnitInfo>& wearer)
{
    const auto row = GetItemInfo(item.Type2);
    const auto set = row ? GetSetEffectInfo(row->setID) : nullptr;
    if (!set)
        return std::nullopt;

    // Without a wearer the count is 0, so the item can still be described, with the tiers that
    // need pieces shown as not reached.
    const std::int32_t worn = wearer ? WornCount(set->setID, *wearer) : 0;
    std::int32_t all = 0;
    // The size shown is the largest requirement among the tiers: tiers for 2 and 4 pieces with 3
    // worn give the numbers 3 and 4.
    for (const auto& tier : set->setEffect)
        all = std::max(all, tier->req_Count);
    return SetOption{{BMString::GetString(set->setNameID), BMString::GetString(WornOfAllText, worn, all)},
                     set->GetStatStringList(worn)};
}

} // namespace BMUnit
