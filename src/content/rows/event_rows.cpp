/*
 * Builds resource objects from the flat columns of event rows, using the six-argument ResourceOf
 * for three types and three values, and the three-argument one for two types and one value.
 */
#include "content/rows/event_rows.h"

#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> EventRewardView::GetReward() const
{
    // The preview row has no amount columns, so all three values are zero.
    return ResourceOf(resourceType1, resourceType2, resourceType3, 0, 0, 0);
}

Ref<BRResourceInfo> EventCollectionReward::ToBRResource() const
{
    return ResourceOf(rewardType1, rewardType2, rewardType3, rewardValue1, rewardValue2, rewardValue3);
}

Ref<BRResourceInfo> Attendance::ToBRResource() const
{
    return ResourceOf(ResourceType_1, ResourceType_2, ResourceType_3, Val_1, Val_2, Val_3);
}

Ref<BRResourceInfo> AttendanceEventInfo::ToBRResource() const
{
    return ResourceOf(ResourceType_1, ResourceType_2, ResourceType_3, Val_1, Val_2, Val_3);
}

Ref<BRResourceInfo> EventRandomGainInfo::GetCost() const
{
    return ResourceOf(resetResourceType1, resetResourceType2, resetResourceValue);
}

Ref<BRResourceInfo> EventRandomGainReward::GetReward() const
{
    return ResourceOf(resourceType1, resourceType2, resourceValue);
}
