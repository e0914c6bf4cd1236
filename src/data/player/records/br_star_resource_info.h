#pragma once

#include "base/records/account/br_resource_info.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

// An amount earned by the stars of a dungeon.
struct BRStarResourceInfo : BRResourceInfo {
    bool bStar = true;

    BRStarResourceInfo() = default;
    explicit BRStarResourceInfo(const BRResourceInfo& amount) : BRResourceInfo(amount) {}

    // Takes the star rewards out of the rewards to show, and keeps them apart in BRLocalData.
    static void ConvertToStarResource(const std::vector<Ref<BRResourceInfo>>& starRewards,
                                      std::vector<Ref<BRResourceInfo>>& rewards);

    FIELDS_OF(BRResourceInfo, bStar)
};
