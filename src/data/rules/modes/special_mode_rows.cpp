/*
 * Makes a resource record from the resource columns of an alien reward row.
 */
#include "data/rules/modes/special_mode_rows.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> AlienRewardGroup::ToBRResource() const
{
    return ResourceOf(ResourceType1, ResourceType2, ResourceVal1);
}
