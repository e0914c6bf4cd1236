/*
 * Names the records of the battle steps without defining them, so that a header which only refers
 * to them needn't include their fields; code that reads a field must include the definition.
 */
#pragma once

#include "battle/units/fwd.h"

struct ChainBlock;
struct ControlChainSyncInfo;
struct EndGameSyncPacket;
struct MultiPlayChainInfo;
struct MultiPlayTeamChangeInfo;
struct MultiPlayTeamInfo;
struct MultiPlayUnitInfo;
struct NextPlayChainSync;
struct NextPlayChainSyncPacket;
struct NextTrunSync;
struct NextTrunSyncPacket;
struct NextWaveSyncPacket;
struct PlayGamePacket;
struct PlaySkillActionPacket;
struct PlayTargetSkillPart;
struct PlayTargetSkillPartPacket;
struct SelectTargetPacket;
struct StartSyncAllInfo;
struct UnitBuffPacket;
struct UnitPassivePacket;
struct UnitTargetPacket;
