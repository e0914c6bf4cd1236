/*
 * Copies an artifact with its stat slots, adds up its upgrade points and describes it as a
 * resource.
 */
#include "base/records/items/br_artifact_info.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "engine/core/numbers.h"

Ref<BRArtifactInfo> BRArtifactInfo::Clone() const
{
    const auto copy = Ref<BRArtifactInfo>::Make(*this);
    // Replaces the Refs still shared with the original.
    for (auto& slot : copy->vecEffectInfo)
        slot = slot.Clone();
    return copy;
}

std::int32_t BRArtifactInfo::GetUpgradePoint() const
{
    // Summed in 64 bits and narrowed only at the end, so the running total does not overflow.
    std::int64_t points = 0;
    // Own slots with 3 and 2 points and a slot marked -1 with 4 give 5.
    for (const auto& slot : vecEffectInfo)
        if (slot->ArtifactUID != -1)
            points += slot->UseUpgradePoint;
    return Saturate32(points);
}

Ref<BRResourceInfo> BRArtifactInfo::ToBRResource() const
{
    return Ref<BRResourceInfo>::Make(ResourceType::Artifact, ID, -1, UID, EnchantLevel);
}
