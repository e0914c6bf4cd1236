#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

class SortFilterUI;

// The player's heroes as the panel filters and sorts them. In that order the detail screen pages through them from now on.
std::vector<Ref<BRUnitInfo>> OrderHeroes(const SortFilterUI& panel);
