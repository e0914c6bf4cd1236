#pragma once

#include "base/enums/heroes/e_item_type.h"

struct BRUnitInfo;

namespace BMUnit {

// What the hero has in that slot; -1 when it is empty.
std::int64_t GetWornKey(const BRUnitInfo& hero, EItemType slot);

} // namespace BMUnit
