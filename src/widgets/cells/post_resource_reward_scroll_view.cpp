/*
 * Splits one list of rewards by record type: each BRPostResourceInfo goes to the mailed list and
 * the others to the received one, both in their old order.
 */
#include "widgets/cells/post_resource_reward_scroll_view.h"

#include "data/player/records/br_post_resource_info.h"

COMPONENT(PostResourceRewardScrollView)

void ShowSplitRewards(const std::vector<Ref<BRResourceInfo>>& rewards, Link<ResourceRewardScrollView> received,
                      Link<ResourceRewardScrollView> mailed)
{
    for (const auto& [list, isMail] : {std::pair(received, false), {mailed, true}}) {
        // Each pass starts from a full copy and erases the other list's share: three rewards with
        // one mailed give two and one.
        auto share = rewards;
        std::erase_if(share,
                      [isMail](const Ref<BRResourceInfo>& reward) { return bool(reward.As<BRPostResourceInfo>()) != isMail; });
        if (!list)
            continue;
        list->Object()->Show(!share.empty());
        list->SetItemList(share);
    }
}
