#pragma once

#include "base/enums/rewards/mission_type.h"
#include "engine/core/ref.h"

struct BRMissionInfo;
struct BRResourceInfo;
struct MissionInfo;

namespace Server {

// Hands the mission out for that season, counting from now. One that is held for it already goes on.
void BeginMission(const MissionInfo& mission, std::int32_t season);
// Marks a held mission as received, and answers its rewards, or grants them.
std::vector<Ref<BRResourceInfo>> TakeRewardsOf(std::int32_t missionID);
void PayMission(std::int32_t missionID);

// Takes these back. What was done and not claimed comes by mail.
void EndMissions(const std::vector<Ref<BRMissionInfo>>& ended);
// The missions of that type that were handed out for another season.
void EndOtherSeasons(MissionType type, std::int32_t season);

} // namespace Server
