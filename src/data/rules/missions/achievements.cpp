/*
 * Judges achievements with the same MissionInfo rules that missions use, but with a start value of
 * 0, so all that the player has ever done counts. The rules come from BMMission's tables, and what
 * is already claimed from BMUserInfo. The checks for the whole hero road are built on the list by
 * type.
 */
#include "data/rules/missions/achievements.h"

#include "base/enums/rewards/achievement_type.h"
#include "content/tables/row_search.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/mission_tables.h"
#include "data/rules/missions/missions.h"

namespace BMMissionAchievement {

Ref<const MissionInfo> GetAchievementInfo(std::int32_t achievementID)
{
    // The fallback lets the callers below use the result without a null check.
    const auto achievement = BMMission::Tables().achievementList.Get(achievementID);
    return achievement ? achievement : BMMission::nullMissionInfo();
}

Rows<MissionInfo> GetAchievementList(AchievementType type)
{
    return Filtered(BMMission::Tables().achievementList,
                    [&](const MissionInfo& achievement) { return achievement.achievementType == type; });
}

std::int32_t AchieveType2LastID()
{
    return BMMission::Tables().AchieveType2LastID;
}

bool CheckClearMission(std::int32_t achievementID)
{
    const auto achievement = GetAchievementInfo(achievementID);
    // Claimed achievements drop out first, and the counters are read only for one that is open.
    return !BMUserInfo::CheckCompleteAchievementMission(achievementID) && achievement->CheckOpen() &&
           achievement->ClearMission(0);
}

float GetMissionProgress(std::int32_t achievementID)
{
    const auto achievement = GetAchievementInfo(achievementID);
    return achievement->CheckOpen() ? achievement->ClearMissionProgress(0) : 0;
}

bool CheckClearAbleArchievementMission()
{
    // An achievement's missionID holds its achievement id, so it can be passed on as one.
    return std::ranges::any_of(GetAchievementList(AchievementType::HeroRoad),
                               [](const auto& achievement) { return CheckClearMission(achievement->missionID); });
}

bool CheckAllCompleteArchievementMission()
{
    // Only the number of hero road rows is handed over, not their ids.
    return BMUserInfo::CheckAllCompleteAchievementMission(CountOf(GetAchievementList(AchievementType::HeroRoad)));
}

} // namespace BMMissionAchievement
