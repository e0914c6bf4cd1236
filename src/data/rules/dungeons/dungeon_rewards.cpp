/*
 * Finds reward rows by dungeon, group or purchase number and, where a reward is to be handed out
 * or shown, turns its type and value columns into a BRResourceInfo through ResourceOf. A search
 * without a match gives an empty result, or -1 for the highest purchase number.
 */
#include "data/rules/dungeons/dungeon_rewards.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/modes/special_mode_rows.h"

namespace BMContents {

Rows<BRDungeonRewardTimeData> GetDungeonRewardTimeInfo(std::int32_t dungeonID)
{
    const auto dungeon = RequireDungeonData(dungeonID);
    if (!dungeon)
        return {};
    return dungeon->timeReward;
}

Ref<const FastRewardTime> GetFastRewardTime(std::int32_t rewardTime)
{
    return FindBy(Tables().FastRewardTimeInfo, &FastRewardTime::fastRewardTime, rewardTime);
}

std::int32_t GetFastRewardMaxTime()
{
    // An empty table has no largest value; -1 then lies below any purchase number counted from 1.
    return LargestOf(Tables().FastRewardTimeInfo, &FastRewardTime::fastRewardTime).value_or(-1);
}

Ref<const DailyRewardGroup> GetDailyRewardGroup(std::int32_t groupID)
{
    return FindBy(Tables().dailyRewardGroup, &DailyRewardGroup::groupID, groupID);
}

std::vector<Ref<BRResourceInfo>> GetDailyRewardList(std::int32_t groupID, std::int32_t dungeonID)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    // Group and dungeon must both match. Each matching row adds one reward in table order, so
    // equal resources stay separate entries.
    for (const auto& row : Tables().dailyReward)
        if (row->groupID == groupID && row->dungeonID == dungeonID)
            rewards.push_back(ResourceOf(row->rewardType1, row->rewardType2, row->rewardvalue));
    return rewards;
}

Ref<BRResourceInfo> GetFiestaEventDungeonReward(std::int32_t dungeonID)
{
    const auto festa = FindBy(Tables().festaDungeonList, &FestaDungeonList::dungeon_ID, dungeonID);
    // The event table is searched directly, without the dungeon list. A missing row is reported
    // under the table's name before the empty result goes back.
    if (!Expected(festa, "festaDungeonList", dungeonID))
        return {};
    return ResourceOf(festa->view_RewardType1, festa->view_RewardType2, festa->view_RewardVal1);
}

} // namespace BMContents
