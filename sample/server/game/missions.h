#pragma once

#include <cstdint>

struct MissionInfo;

namespace Server {

// Hands the mission out for that season, counting from now. One that is held for it already goes on.
void BeginMission(const MissionInfo& mission, std::int32_t season);
// Marks a held mission as received, and grants its rewards.
void PayMission(std::int32_t missionID);

} // namespace Server
