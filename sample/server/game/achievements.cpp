#include "data/rules/missions/achievements.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "sample/server/core/handler.h"

namespace Server {

HANDLER(GetAchievementReward, std::int32_t achievementID)
{
    Require(BMMissionAchievement::CheckClearMission(achievementID));
    BMUserInfo::AddAchievementMission(achievementID);
    for (const auto& reward : BMMissionAchievement::GetAchievementInfo(achievementID)->clearReward)
        Grant(*reward);
    Reply(achievementID, Changes());
}

} // namespace Server
