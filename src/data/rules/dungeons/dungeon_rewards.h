#pragma once

#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct BRDungeonRewardTimeData;
struct BRResourceInfo;
struct DailyRewardGroup;
struct FastRewardTime;

// Idle rewards, daily rewards and the reward shown for an event dungeon.
namespace BMContents {

Rows<BRDungeonRewardTimeData> GetDungeonRewardTimeInfo(std::int32_t dungeonID);
// The day's n-th purchase of idle rewards.
Ref<const FastRewardTime> GetFastRewardTime(std::int32_t rewardTime);
// The highest such n; -1 when nothing can be bought.
std::int32_t GetFastRewardMaxTime();

Ref<const DailyRewardGroup> GetDailyRewardGroup(std::int32_t groupID);
std::vector<Ref<BRResourceInfo>> GetDailyRewardList(std::int32_t groupID, std::int32_t dungeonID);

Ref<BRResourceInfo> GetFiestaEventDungeonReward(std::int32_t dungeonID);

} // namespace BMContents
