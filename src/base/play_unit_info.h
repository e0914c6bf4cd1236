#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/unit_team.h"
#include "engine/core/ref.h"

struct BRUnitInfoAndItem;

// One unit to load into a battle.
struct PlayUnitInfo {
    std::int32_t waveTurn = 0;
    std::int32_t group = -1; // one of its wave's line-ups; -1 for all of them
    std::int32_t monsterPatten = -1;
    UnitTeam team = UnitTeam::Team1p;
    EUnitPosition pos = EUnitPosition::ECommander;
    Ref<BRUnitInfoAndItem> unitInfo;
};
