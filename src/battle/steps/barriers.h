#pragma once

#include "base/enums/battle/unit_team.h"
#include "battle/steps/fwd.h"

// The two points of a turn at which all players are waited for. One who has left is not.

// A team's blocks have come; with the last ones the units begin to act.
void StartBtnSyncInfoNot(Battle& battle, const ControlChainSyncInfo& control);
void StartUnitsIfAllAreReady(Battle& battle);

// A team's player has seen a step to its end; with the last one the turn goes on.
void OnNextUnitWailt(Battle& battle, UnitTeam team);
