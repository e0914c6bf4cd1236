#pragma once

#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_team.h"
#include "engine/core/ordered_map.h"

// Which side the teams of the running battle are on.
namespace UnitUtil {

// The team that the player controls. Every scene change sets it back.
UnitTeam& myTeam();
bool IsMyTeam(UnitTeam team);

// The side of each team, in their order. A battle fills it anew when it sets up its teams.
OrderedMap<UnitTeam, TeamType>& teamType();
// Of the teams that the map lacks, only the first is an ally.
TeamType GetTeamType(UnitTeam team);

bool CheckAlly(TeamType side);
bool CheckAlly(UnitTeam team);
bool CheckEnermy(TeamType side);
bool CheckEnermy(UnitTeam team);

// Whether the other team is on the side of the first, or against it. A first team that is no ally counts as an enemy.
bool CheckCompareAlly(UnitTeam team, UnitTeam other);
bool CheckCompareEnermy(UnitTeam team, UnitTeam other);

// The opposite side.
TeamType ChangeTeamType(TeamType side);
// The first team of the opposite side; None when all teams are on one side.
UnitTeam ChangeTeam(UnitTeam team);

} // namespace UnitUtil
