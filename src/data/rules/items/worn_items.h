#pragma once

#include "base/enums/heroes/e_item_type.h"

struct BRUnitInfo;

namespace BMUnit {

// What the hero has in that slot; -1 when it is empty.
std::int64_t GetWornKey(const BRUnitInfo& hero, EItemType slot);

// A hero wears one accessory. It goes into the first of the two slots, but may be found in either.
EItemType GetWornAccessorySlot(const BRUnitInfo& hero);

} // namespace BMUnit
