/*
 * Builds the cost of refreshing a scene's requests from its three columns.
 */
#include "content/rows/content_rows.h"

#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> RequestInfo::GetRefreshCost() const
{
    return ResourceOf(Refresh_ResourceType1, Refresh_ResourceType2, Refresh_ResourceVal1);
}
