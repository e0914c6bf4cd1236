#pragma once

#include "base/enums/battle/unit_team.h"
#include "battle/steps/fwd.h"

// Each writes a packet and hands it to the battle's route.
void PlayGameReq(Battle& battle);
void StartTurnReq(Battle& battle);
void StartUnitReq(Battle& battle, const NextPlayChainSyncPacket& step);
void NextTurnUnitReq(Battle& battle, const NextPlayChainSyncPacket& step);
void NextWaitUnitReq(Battle& battle, UnitTeam team);
void NextWaveReq(Battle& battle, const NextWaveSyncPacket& turnEnd);
void NextTurnReq(Battle& battle, const NextTrunSyncPacket& turn);
void SelectTarget(Battle& battle, const SelectTargetPacket& choice);
// With `dungeonClear` as it is now.
void EndGameReq(Battle& battle);
