/*
 * Stores the choices for one hero list: the content it belongs to, a single sort order and a row
 * of independent filter switches. It has no logic of its own. A new record sorts by CLASS_DOWN
 * with the switches off.
 */
#pragma once

#include "data/rules/heroes/sort_filter.h"
#include "engine/core/fields.h"

// How one hero list is sorted and filtered.
struct UnitSortData {
    std::int32_t contentType = -1; // the content whose list it is; -1 for a list of no content
    SortFilterState::SORT sortType = SortFilterState::SORT::CLASS_DOWN;
    bool filterKARVEN = false;
    bool filterLEVEL_UP = false;
    bool filterZIRCON = false;
    bool filterHALCYON_SPIRE = false;
    bool filterVEILMORE = false;
    bool filterROLETYPE_FIGHT = false;
    bool filterROLETYPE_WEAPON = false;
    bool filterROLETYPE_ELEMENT = false;
    bool filterROLETYPE_SKILL = false;
    bool filterROLETYPE_GOD = false;
    bool filterROLETYPE_DEVIL = false;
    bool filterELEMENT_FIRE = false;
    bool filterELEMENT_ICE = false;
    bool filterELEMENT_NATURE = false;
    bool filterELEMENT_LIGHT = false;
    bool filterELEMENT_DARK = false;
    // Grades run from SS down to D here, while the inventory's filters run from C up to SS and
    // have no D.
    bool filterGRADE_SS = false;
    bool filterGRADE_S = false;
    bool filterGRADE_A = false;
    bool filterGRADE_B = false;
    bool filterGRADE_C = false;
    bool filterGRADE_D = false;
    bool filterALREADY_HAVE = false;

    // Repeats the members in the order of their declaration; a change to them has to be made in
    // both places.
    FIELDS(contentType, sortType, filterKARVEN, filterLEVEL_UP, filterZIRCON, filterHALCYON_SPIRE, filterVEILMORE,
           filterROLETYPE_FIGHT, filterROLETYPE_WEAPON, filterROLETYPE_ELEMENT, filterROLETYPE_SKILL, filterROLETYPE_GOD,
           filterROLETYPE_DEVIL, filterELEMENT_FIRE, filterELEMENT_ICE, filterELEMENT_NATURE, filterELEMENT_LIGHT,
           filterELEMENT_DARK, filterGRADE_SS, filterGRADE_S, filterGRADE_A, filterGRADE_B, filterGRADE_C, filterGRADE_D,
           filterALREADY_HAVE)
};
