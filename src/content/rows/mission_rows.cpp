/*
 * Turns the reward and cost columns of mission and achievement rows into resource objects.
 */
#include "content/rows/mission_rows.h"

#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> ScriptMissionReward::ToBRResource() const
{
    // All six arguments are std::int32_t, so a type swapped with a value would still compile.
    return ResourceOf(ResourceType1, ResourceType2, ResourceType3, Val1, Val2, Val3);
}

Ref<BRResourceInfo> ScriptAchievementReward::ToBRResource() const
{
    return ResourceOf(ResourceType1, ResourceType2, ResourceType3, Val1, Val2, Val3);
}

Ref<BRResourceInfo> MissionClearCost::GetCost() const
{
    return ResourceOf(resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3);
}
