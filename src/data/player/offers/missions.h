#pragma once

#include "base/enums/rewards/mission_type.h"
#include "engine/flow/stream.h"

struct BRMissionInfo;

// Missions, tutorials and achievements.
namespace BMUserInfo {

void AddMission(const Ref<BRMissionInfo>& mission);
void AddMission(const std::vector<Ref<BRMissionInfo>>& missions);
void DelMission(const Ref<BRMissionInfo>& mission);
void DelMission(const std::vector<Ref<BRMissionInfo>>& missions);

Ref<BRMissionInfo> GetMission(std::int32_t missionID);
std::vector<Ref<BRMissionInfo>> GetMission(MissionType type);

// Asks for the rewards of missions that clear themselves. The stream carries their ids to whoever sends the request.
void SendAutoClearMission();
Stream<std::vector<std::int32_t>> OnAutoClearMission();

// One id is added; a list replaces all.
void AddTutorial(std::int32_t tutorialID);
void AddTutorial(std::vector<std::int32_t> tutorialIDs);
bool CheckClearTutorial(std::int32_t tutorialID);

void AddAchievementMission(std::int32_t achievementID);
void AddAchievementMission(std::vector<std::int32_t> achievementIDs);
bool CheckCompleteAchievementMission(std::int32_t achievementID);
// Whether exactly that many achievements of the hero road are completed.
bool CheckAllCompleteAchievementMission(std::int32_t achieveCount);

} // namespace BMUserInfo
