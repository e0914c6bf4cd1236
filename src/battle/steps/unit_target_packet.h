#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/unit_team.h"
#include "battle/steps/fwd.h"
#include "engine/core/fields.h"

// Names a unit by its place on the field.
struct UnitTargetPacket {
    UnitTeam team = UnitTeam::None;
    EUnitPosition position = EUnitPosition::None;

    FIELDS(team, position)

    // The unit may be none.
    static UnitTargetPacket Of(const BasePlayUnit* target);
};
