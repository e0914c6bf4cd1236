/*
 * Fills two small views of a boss group's daily rewards: how many are taken, and what one floor
 * brings. Both read the player's record at the moment of the call, so UpdateUI has to be called
 * again after a change.
 */
#include "screens/boss_dungeon/boss_dungeon_daily_reward.h"

#include "base/records/dungeons/br_boss_dungeon_daily_reward.h"
#include "data/player/battles/dungeons.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/modes/special_mode_rows.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward_scroll_view.h"

COMPONENT(BossDungeonDailyRewardStateBar)
COMPONENT(BossDungeonDailyRewardUI)

void BossDungeonDailyRewardStateBar::UpdateUI()
{
    const auto row = BMContents::GetDailyRewardGroup(groupID);
    if (!row)
        return Object()->Show(false);
    const auto taken = BMUserInfo::GetBossDungeonDailyReward(groupID);
    // Held within 0 and the row's count: with 3 on offer, a record of 5 shows as 3.
    missionCount->SetText(taken ? std::max(0, std::min(taken->RewardCount, row->rewardCount)) : 0, row->rewardCount);
}

void BossDungeonDailyRewardUI::UpdateUI(std::int32_t dungeonID)
{
    Object()->Show(!BMUserInfo::CheckClearAllBossDungeonDailyReward(iGroupID));
    rewards->SetItemList(BMContents::GetDailyRewardList(iGroupID, dungeonID));
}
