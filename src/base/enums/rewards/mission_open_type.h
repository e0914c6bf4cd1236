#pragma once

#include "engine/core/enum.h"

// What makes a mission available.
ENUM(MissionOpenType,
    None = 0,
    Rank = 1,
    DungeonClear = 2,
    JoinGuild = 3,
    Event1011_AttendanceCount = 4,
    RelayMission = 5)
