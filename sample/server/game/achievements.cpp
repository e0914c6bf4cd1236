#include "data/rules/missions/achievements.h"
#include "data/player/offers/missions.h"
#include "data/rules/arenas/arena_kinds.h"
#include "data/rules/missions/mission_info.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/missions.h"

namespace Server {

namespace {

constexpr std::int32_t VeteranClaimedFame = 160;

} // namespace

HANDLER(GetAchievementReward, std::int32_t achievementID)
{
    Require(BMMissionAchievement::CheckClearMission(achievementID));
    BMUserInfo::AddAchievementMission(achievementID);
    for (const auto& reward : BMMissionAchievement::GetAchievementInfo(achievementID)->clearReward)
        Grant(*reward);
    Reply(achievementID, Changes());
}

// He stands in the fourth tier of all arenas, and in the first one its reward still waits. So do his latest on the hero road.
WHEN(MadeVeteran)
{
    for (const auto& achievement : BMMissionAchievement::GetAchievementList(AchievementType::HeroRoad))
        if (achievement->ClearVal_1 <= VeteranClaimedFame)
            BMUserInfo::AddAchievementMission(achievement->missionID);
    for (const auto& [arena, claimedTier] :
         {std::pair(ArenaKind::Arena, 3), {ArenaKind::TagArena, 4}, {ArenaKind::WorldArena, 4}})
        for (const auto& achievement : BMMissionAchievement::GetAchievementList(RulesOf(arena).achievement))
            if (achievement->ClearVal_1 <= claimedTier)
                BMUserInfo::AddAchievementMission(achievement->missionID);
}

} // namespace Server
