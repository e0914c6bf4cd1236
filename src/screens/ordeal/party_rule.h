#pragma once

#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"

// Who may fight on a floor, and under which conditions. The second text brings its own separator.
inline std::string PartyRuleOf(const OrdealDungeonInfo& floor)
{
    return BMString::GetString(floor.unitTypeStr) + BMString::GetString(floor.BuffTypeStr);
}
