#pragma once

#include "engine/core/ref.h"

struct BRResourceInfo;
struct ItemInfo;

// Copies of a piece of equipment merge into its next grade. Those that are lacking are first merged from lower grades.
namespace BMUnit {

struct MergeStep {
    Ref<const ItemInfo> item; // the grade that is merged
    std::int32_t merges = 0;

    std::int64_t Consumption() const;
};

// The lowest grade first.
using MergePlan = std::vector<MergeStep>;

// What merging into the next grade costs: copies, a further resource, gold with the player's discount, and diamonds. None where
// the item asks for nothing.
std::array<Ref<BRResourceInfo>, 4> GetMergeCost(const ItemInfo& item, std::int64_t merges = 1);

// How many of the item's next grade all held copies of its family can yield.
std::int32_t GetMostMerges(std::int32_t itemID);
// For `count` of the item's next grade. Nothing when the copies don't suffice.
std::optional<MergePlan> PlanMerges(std::int32_t itemID, std::int32_t count);
// With the player's discount.
std::int64_t GetMergeGold(const MergePlan& plan);
// What it costs besides copies and gold: one record for each resource.
std::vector<Ref<BRResourceInfo>> GetMergeExtras(const MergePlan& plan);

} // namespace BMUnit
