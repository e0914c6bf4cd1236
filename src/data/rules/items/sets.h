#pragma once

#include "content/rows/possessions/item_rows.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct BRUnitInfo;
struct CommonItemInfo;

// Pieces of one set, worn together, give its bonuses. Each tier that the count reaches applies.
namespace BMUnit {

Ref<const SetEffectInfo> GetSetEffectInfo(std::int32_t setID);
std::int32_t GetEquipSetCount(std::int32_t setID, const std::vector<Ref<CommonItemInfo>>& items);
// The bonuses of one set, and of all sets among the items.
std::vector<StatEffect> GetEquipSetEffect(std::int32_t setID, const std::vector<Ref<CommonItemInfo>>& items);
std::vector<StatEffect> GetEquipSetEffect(const std::vector<Ref<CommonItemInfo>>& items);

// What a tooltip says about a set: its name with "worn / all", and one line for each tier.
struct SetOption {
    StatText name;
    std::vector<SetEffectText> tiers;
};

// Nothing for an item without a set. Without a wearer, no piece counts as worn.
std::optional<SetOption> GetSetOption(const BRResourceInfo& item, const Ref<const BRUnitInfo>& wearer);

} // namespace BMUnit
