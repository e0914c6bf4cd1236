#pragma once

#include "data/rules/arenas/arena_kinds.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

// A tier in a list of an arena's rewards. Templates: "common:TierRow", in the popup "common:TierListPopup".
class TierRow : public Component {
public:
    Link<SceneObject> box; // the stripe of every other row
    Link<Image> tier;
    Link<BCTMPro> pvpRank;                                // the tier's name
    Link<BCTMPro> pvpRankRank1, pvpRankRank, pvpRankTier; // what it takes: one rank, a range of ranks, points
    std::vector<Link<ResourceReward>> reward;
    FIELDS_OF(Component, box, tier, pvpRank, pvpRankRank1, pvpRankRank, pvpRankTier, reward)

    // Stripe, emblem and name.
    void ShowName(ArenaKind arena, std::int32_t index, std::int32_t tierNumber);
    // The same, and what it takes.
    void ShowTier(ArenaKind arena, std::int32_t index, const ArenaTierInfo& info);
};
