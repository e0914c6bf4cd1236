#pragma once

#include <cstdint>

namespace Server {

// The chest fills from the furthest stage that has been cleared. The time until now counts at the old stage's rate.
void IdleAtLeastIn(std::int32_t dungeonID);

} // namespace Server
