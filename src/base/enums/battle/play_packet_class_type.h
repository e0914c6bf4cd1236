#pragma once

#include "engine/core/enum.h"

// The kinds of step packet that a battle is played through.
ENUM(PlayPacketClassType,
    None = 0,
    EStartSyncAllInfo = 1,
    EStartBtnSyncInfo = 2,
    ENextPlayChainSyncInfo = 3,
    EEndGameSyncInfo = 4,
    ENextTrunSyncInfo = 5,
    ENextTurnUnitSyncInfo = 6,
    EOfflineUserInfoNot = 7,
    EOnlineUserInfoNot = 8,
    ENextUnitWaitNot = 9,
    EGiveUpEndGameSyncInfo = 10,
    ECheckLastPacket = 11,
    ENextWaveSyncInfo = 12,
    ELive = 13,
    ESelectTarget = 14)
