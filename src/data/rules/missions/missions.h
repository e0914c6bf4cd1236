#pragma once

#include "base/enums/rewards/mission_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct BRMissionInfo;
struct MissionInfo;

// The missions of the tables, judged against the player's records of them. "Clear" means that the reward can be claimed.
namespace BMMission {

// The shared empty rule that stands for an unknown id.
Ref<const MissionInfo> nullMissionInfo();
// Never none.
Ref<const MissionInfo> GetMissionInfo(std::int32_t missionID);
Rows<MissionInfo> GetMissionList(MissionType type);
Rows<MissionInfo> GetStoryRushMission(std::int32_t season);

bool CheckClearMission(std::int32_t missionID);
bool CheckClearMission(const Ref<const BRMissionInfo>& record);
float GetMissionProgress(const BRMissionInfo& record);
// The ids of the clear missions that are claimed without the player's asking.
std::vector<std::int32_t> GetAutoClearMission();

// A relay mission is clear only when the group before it has been claimed.
bool CheckClearRelayMission(const Ref<const BRMissionInfo>& record);
// Whether nothing of the group is left to claim.
bool CheckAllClearRelayMissionGroup(std::int32_t group);

// Whether all missions of the day or week are claimed, and what share of them; the all-clear mission itself is left out.
bool CheckDailyMissionClear();
bool CheckWeeklyMissionClear();
float CheckProgressDailyMissionClear();
float CheckProgressWeeklyMissionClear();
// How many are claimed.
std::int64_t GetDailyMissionClearCount();
std::int64_t GetWeeklyMissionClearCount();

// The points gathered since each arena's point missions began.
std::int32_t GetArenaAttackWinPoint();
std::int32_t GetTagArenaAttackWinPoint();
std::int32_t GetWorldArenaPlayPoint();

// Whether the other mission that this one names has been claimed.
bool CheckCompleteMissionIDClear(std::int32_t missionID);
// Whether it is now within the mission's hours, or the mission has been claimed.
bool CheckJoinSpecificTime(std::int32_t missionID);

// Whether the daily list has something to claim.
bool CheckDailyMissionAlram();

} // namespace BMMission
