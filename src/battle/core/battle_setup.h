#pragma once

#include "battle/steps/fwd.h"
#include "engine/flow/sequence.h"

// A battle begins so: select its dungeon, seed the generators, InitScene, RM_PlayGameInfoLoading, and then play its queue.

// Finds out whether it is skipped or on auto, empties what the last battle has left, and makes the teams.
void InitScene(Battle& battle);
// The room manager loads the units, gives them mana and passives, and queues the start packet. The others wait for that.
void RM_PlayGameInfoLoading(Battle& battle);
// Plays the start packet, up to the first control step.
Sequence StartSyncAllInfoNot(Link<Battle> battle, Ref<StartSyncAllInfo> start);
