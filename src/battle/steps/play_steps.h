#pragma once

#include "battle/steps/fwd.h"
#include "engine/flow/sequence.h"

// Playing the steps of a turn. Each ends by asking for the next one.

// The beginning of a turn, up to its control step.
void NextTurnNot(Battle& battle, const NextTrunSyncPacket& turn);
// One block: its actions one after the other, each part when the view has come to its last hit.
Sequence StartActionUnitNot(Link<Battle> battle, Ref<NextPlayChainSyncPacket> step);
// The end of a turn, and the change of wave if there is one.
Sequence NextWave(Link<Battle> battle, Ref<NextWaveSyncPacket> turnEnd);
