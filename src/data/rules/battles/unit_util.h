#pragma once

#include "base/enums/battle/unit_team.h"

namespace UnitUtil {

// The team that the player controls. Every scene change sets it back.
UnitTeam& myTeam();
bool IsMyTeam(UnitTeam team);

} // namespace UnitUtil
