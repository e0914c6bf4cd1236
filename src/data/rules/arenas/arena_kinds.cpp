/*
 * Holds one table of what sets the three arenas apart, and answers questions about tier
 * achievements and season rewards from it. Callers name an ArenaKind; RulesOf picks its row, whose
 * achievement and ranking types then select the missions and rewards. An arena's differences thus
 * belong in the table and not in the functions.
 */
#include "data/rules/arenas/arena_kinds.h"

#include "base/enums/e_popupbox_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/arena_rows.h"
#include "data/player/offers/missions.h"
#include "data/rules/arenas/arena_art.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "engine/core/sort.h"

namespace {

using namespace BMContents;
using enum EPopupboxType;

// By ArenaKind.
constexpr ArenaRules Arenas[] = {
    {40001, GetArenaTierInfo, GetArenaTierString, SetArenaTierImage, AchievementType::ArenaGrade, SeasonRankingType::Arena,
     PopupboxPVPTierUp, PopupboxTierReward, PopupboxPvPRankReward},
    {TagArenaTeams::DungeonID, GetTagArenaTierInfo, GetArenaTierString, SetArenaTierImage, AchievementType::TagArenaGrade,
     SeasonRankingType::TagArena, PopupboxTagPVPTierUp, PopupboxTagArenaTierReward, PopupboxTagArenaRankReward},
    {40003, GetWorldArenaTierInfo, SetWorldArenaTierString, GetWorldArenaTierImage, AchievementType::WorldArenaGrade,
     SeasonRankingType::WorldArena, PopupboxWorldArenaTierUp, PopupboxWorldArenaTierReward, PopupboxWorldArenaRankReward},
};

// Fetches the achievements of the arena's own type, on which both the claim check and the reward
// lookup build.
Rows<MissionInfo> TierAchievements(ArenaKind arena)
{
    return BMMissionAchievement::GetAchievementList(RulesOf(arena).achievement);
}

} // namespace

const ArenaRules& RulesOf(ArenaKind arena)
{
    // The enum's value is the index, so the table's rows must stay in the order of ArenaKind, and
    // a new kind needs a row at its place. The reference points into a constant table and stays
    // valid.
    return Arenas[ToInt(arena)];
}

std::vector<std::int32_t> UnclaimedTierAchievements(ArenaKind arena)
{
    std::vector<std::int32_t> ids;
    // Both tests are needed: the first leaves out tiers not yet reached, the second those already
    // claimed.
    for (const auto& achievement : TierAchievements(arena))
        if (achievement->ClearMission(0) && !BMUserInfo::CheckCompleteAchievementMission(achievement->missionID))
            ids.push_back(achievement->missionID);
    return ids;
}

std::vector<Ref<BRResourceInfo>> TierAchievementRewards(ArenaKind arena, std::int32_t tier)
{
    // ClearVal_1 holds the tier that the achievement asks for.
    const auto achievement = FindBy(TierAchievements(arena), &MissionInfo::ClearVal_1, tier);
    return achievement ? achievement->GetRewards() : std::vector<Ref<BRResourceInfo>>();
}

Rows<RewardRankingExcel> SeasonRewards(ArenaKind arena)
{
    auto rows = GetRewardRanking(RulesOf(arena).ranking);
    // Sorting ascending by the negated tier puts the highest first: 1, 3, 2 become the keys -1,
    // -3, -2 and come out as 3, 2, 1.
    SortBy(rows, [](const Ref<const RewardRankingExcel>& row) { return -row->RangeMin; });
    return rows;
}
