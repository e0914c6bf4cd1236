/*
 * Separates star rewards from the ordinary ones by subtraction. The list in BRLocalData is emptied
 * on each call, so it holds only the latest call's star rewards.
 */
#include "data/player/records/br_star_resource_info.h"

#include "data/player/br_local_data.h"
#include "data/player/records/br_post_resource_info.h"

void BRStarResourceInfo::ConvertToStarResource(const std::vector<Ref<BRResourceInfo>>& starRewards,
                                               std::vector<Ref<BRResourceInfo>>& rewards)
{
    auto& keptApart = BRLocalData::Instance().dungeonGetStarReward;
    keptApart.clear();
    for (const auto& star : starRewards) {
        keptApart.push_back(Ref<BRStarResourceInfo>::Make(*star));
        const auto shown = std::ranges::find_if(rewards, [&](const Ref<BRResourceInfo>& reward) {
            return !reward.As<BRPostResourceInfo>() && reward->CompareKey(*star);
        });
        // A star reward without a matching entry is still kept apart. Mailed amounts are passed
        // over even if their key matches.
        if (shown == rewards.end())
            continue;
        const auto& left = (*shown)->SubValue(*star);
        // An entry of 50 less 20 stays as 30; less 50 it is removed.
        if (left.Value1 == 0 && left.Value2 == 0 && left.Value3 == 0)
            rewards.erase(shown);
    }
}
