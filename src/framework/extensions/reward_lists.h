#pragma once

#include "data/player/change_map.h"

struct BRPostInfo;

namespace BromExtentions {

// The gains that a reward popup lists: no losses, no counters, nothing that idle time has gathered.
std::vector<Ref<BRResourceInfo>> RewardDisplayList(const ChangeMap& gains);

// The same without the four currencies that the panel of idle rewards shows by itself.
std::vector<Ref<BRResourceInfo>> RewardDisplayDungeonTimeRewardList(const ChangeMap& gains);

// The rewards of all that mail: the records themselves.
std::vector<Ref<BRResourceInfo>> ToRewardList(const std::vector<Ref<BRPostInfo>>& mail);

} // namespace BromExtentions
