#pragma once

#include "engine/flow/sequence.h"

// Each loads a list and its rewards, in place of those that were loaded before.

namespace BMMission {

Sequence LoadMissionInfo();

} // namespace BMMission

namespace BMMissionAchievement {

Sequence LoadMissionInfo();

} // namespace BMMissionAchievement
