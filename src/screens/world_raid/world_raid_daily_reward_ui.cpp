/*
 * Writes the number of raid rewards taken today against the daily limit of the group in groupID,
 * and hides itself when that group has no rule.
 */
#include "base/records/arenas/br_world_raid_daily_reward.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/battles/world_raid.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/modes/special_mode_rows.h"
#include "framework/text/bctm_pro.h"

// How many of today's raid rewards are taken, of how many.
class WorldRaidDailyRewardUI : public Component {
public:
    Link<BCTMPro> countText;
    std::int32_t groupID = 2001;
    FIELDS_OF(Component, countText, groupID)

protected:
    void Start() override
    {
        const auto group = BMContents::GetDailyRewardGroup(groupID);
        if (!group)
            return Object()->Show(false);
        const auto taken = BMUserInfo::GetWorldRaidDailyReward(groupID);
        // No record counts as 0, and a count past the limit is cut: 5 taken of 3 shows as 3.
        countText->SetText(taken ? std::clamp(taken->RewardCount, 0, group->rewardCount) : 0, group->rewardCount);
    }
};
COMPONENT(WorldRaidDailyRewardUI)
