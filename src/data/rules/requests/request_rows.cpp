/*
 * Turns a request's reward row into a resource record from its three resource columns.
 */
#include "data/rules/requests/request_rows.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> RequestReward::GetReward() const
{
    return ResourceOf(ResourceType1, ResourceType2, ResourceVal1);
}
