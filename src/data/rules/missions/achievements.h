#pragma once

#include "base/enums/rewards/achievement_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct MissionInfo;

// Goals for the account's whole life, measured from zero: the hero road and the arenas' tiers.
namespace BMMissionAchievement {

// Never none: an unknown id gives BMMission's empty rule.
Ref<const MissionInfo> GetAchievementInfo(std::int32_t achievementID);
Rows<MissionInfo> GetAchievementList(AchievementType type);
// The highest id on the hero road; -1 when there is none.
std::int32_t AchieveType2LastID();

// Whether it is open, reached and not yet claimed.
bool CheckClearMission(std::int32_t achievementID);
// 0 while it is not open.
float GetMissionProgress(std::int32_t achievementID);

// Whether the hero road has something to claim, and whether all of it is claimed.
bool CheckClearAbleArchievementMission();
bool CheckAllCompleteArchievementMission();

} // namespace BMMissionAchievement
