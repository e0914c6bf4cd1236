#pragma once

#include "engine/core/enum.h"
#include "engine/core/ref.h"

#include <set>

struct BRUnitInfo;

// What is chosen on the sort and filter panel of the hero lists.
struct SortFilterState {
    ENUM_IN_CLASS(FILTER,
        KARVEN = 0, LEVEL_UP = 1, ZIRCON = 2, HALCYON_SPIRE = 3, VEILMORE = 4,
        ROLETYPE_FIGHT = 5, ROLETYPE_WEAPON = 6, ROLETYPE_ELEMENT = 7, ROLETYPE_SKILL = 8, ROLETYPE_GOD = 9, ROLETYPE_DEVIL = 10,
        ELEMENT_FIRE = 11, ELEMENT_ICE = 12, ELEMENT_NATURE = 13, ELEMENT_LIGHT = 14, ELEMENT_DARK = 15,
        GRADE_SS = 16, GRADE_S = 17, GRADE_A = 18, GRADE_B = 19, GRADE_C = 20, GRADE_D = 21,
        ALREADY_HAVE = 22,
        SORT = 23)

    // DOWN is descending. CLASS is the rareness, GET the time at which the hero was obtained.
    ENUM_IN_CLASS(SORT,
        CLASS_DOWN = 0, CLASS_UP = 1, GRADE_DOWN = 2, GRADE_UP = 3, LEVEL_DOWN = 4, LEVEL_UP = 5, GET_DOWN = 6, GET_UP = 7,
        ATK_DOWN = 8, ATK_UP = 9, DEF_DOWN = 10, DEF_UP = 11, HP_DOWN = 12, HP_UP = 13, SPEED_DOWN = 14, SPEED_UP = 15)

    std::set<FILTER> togglesOn;
    SORT SortType = SORT::CLASS_DOWN;

    bool FilterOn(FILTER toggle) const { return togglesOn.contains(toggle); }
};

namespace BMUnit {

// The heroes that pass every group of toggles, in the panel's order.
std::vector<Ref<BRUnitInfo>> GetSortUnitFilter(std::vector<Ref<BRUnitInfo>> heroes, const SortFilterState& panel);

} // namespace BMUnit
