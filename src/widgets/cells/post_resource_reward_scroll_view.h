#pragma once

#include "widgets/cells/resource_reward_scroll_view.h"

// The rewards that went to the mail box.
class PostResourceRewardScrollView : public ResourceRewardScrollView {};

// Gives each list its share of the rewards, and hides one that gets none. Either may be none.
void ShowSplitRewards(const std::vector<Ref<BRResourceInfo>>& rewards, Link<ResourceRewardScrollView> received,
                      Link<ResourceRewardScrollView> mailed);
