/*
 * Collects the rewards of a pass level in two lists, converting each script reward on the way in
 * and cloning the special ones on the way out.
 */
#include "content/rows/pass_rows.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/mission_rows.h"

std::vector<Ref<BRResourceInfo>> HeroPassMissionList::GetSpecialReward() const
{
    std::vector<Ref<BRResourceInfo>> rewards;
    // Type1 of -1 marks an entry to leave out, so the result can be shorter than the stored list.
    for (const auto& reward : clearRewardSpecial)
        if (reward->Type1 != -1)
            rewards.push_back(reward.Clone());
    return rewards;
}

void HeroPassMissionList::SetRewardNormal(const ScriptMissionReward& reward)
{
    clearRewardNormal.push_back(reward.ToBRResource());
}

void HeroPassMissionList::SetRewardSpecial(const ScriptMissionReward& reward)
{
    clearRewardSpecial.push_back(reward.ToBRResource());
}
