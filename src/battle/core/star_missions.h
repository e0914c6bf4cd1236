#pragma once

#include "battle/steps/fwd.h"

struct DungeonMissionData;

// The stars that the battle has earned, one bit each, the first lowest. None unless it is won.
std::int32_t CheckMissionClear(const Battle& battle);
bool CheckMissionSlot(const Battle& battle, const DungeonMissionData& mission);
