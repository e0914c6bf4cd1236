#pragma once

#include "base/enums/battle/unit_team.h"
#include "engine/core/ref.h"

struct BRPartyInfo;
struct BRUnitInfo;
struct PlayUnitInfo;

// The units of a line-up that a server or another client has sent. A slot that names no known hero, no place on the field or a
// taken one adds no unit.
std::vector<PlayUnitInfo> LineUp(const std::vector<Ref<BRPartyInfo>>& slots, const std::vector<Ref<BRUnitInfo>>& heroes,
                                 UnitTeam team);
