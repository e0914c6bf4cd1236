#pragma once

#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "engine/core/enum.h"
#include "engine/core/ref.h"

struct BRUnitInfoAndItem;
struct CommonItemInfo;
struct StatEffect;

// How the contributions to an item stat combine: they add, or the largest counts.
ENUM(EAbilitySumType, Sum = 0, Reset = 1)

// A value for every item stat, each combined by its rule.
class ItemStats {
public:
    // What one item gives the hero, and what all the hero's items and their sets give.
    static ItemStats Of(const BRUnitInfoAndItem& hero, const CommonItemInfo& item);
    static ItemStats Of(const BRUnitInfoAndItem& hero);

    float operator[](EUnitItemAbilityType type) const;

private:
    // A number that names no stat, such as the -1 of an empty column, is passed over.
    void Add(EUnitItemAbilityType type, float value);
    void Add(const std::vector<StatEffect>& stats);

    std::array<float, static_cast<std::size_t>(EUnitItemAbilityType::Max)> values{};
};

namespace BMUnit {

EAbilitySumType CheckAbillityType(EUnitItemAbilityType type);
float GetItemAbility(EUnitItemAbilityType type, const BRUnitInfoAndItem& hero);
float GetItemAbility(EUnitItemAbilityType type, const BRUnitInfoAndItem& hero, const Ref<const CommonItemInfo>& item);
// The passives that the hero's equipment and its sets grant; one granted twice is listed twice.
std::vector<std::int32_t> GetItemPassiveList(const BRUnitInfoAndItem& hero);

} // namespace BMUnit
