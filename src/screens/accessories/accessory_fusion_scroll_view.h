#pragma once

#include "widgets/cells/resource_reward_scroll_view.h"

struct BRAccessoryInfo;

// What can go into a fusion: accessories, whose cells carry their uid as the value, and then the items that help.
class AccessoryFusionScrollView : public ResourceRewardScrollView {
public:
    FIELDS_OF(ResourceRewardScrollView)

    void Fill(const BRAccessoryInfo& base, bool withSupport);

    void SelectAccessory(std::int64_t accessoryUID);
    void DeselectAccessory(std::int64_t accessoryUID);
    // The uids, in the list's order.
    std::vector<std::int64_t> GetAccessoryList() const;

    // The chosen one shows one less than is held. -1 chooses none.
    void SelectAccessorySupport(std::int32_t itemId);

private:
    Views CellsOf(ResourceType kind) const;
    Link<ResourceReward> CellOf(std::int64_t accessoryUID) const;
};
