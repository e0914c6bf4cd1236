/*
 * Turns a reward row into a resource record, with val_1 as its value.
 */
#include "data/rules/modes/world_raid_rows.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> WorldRaidDungeonReward::GetReward() const
{
    return ResourceOf(resource_type1, resource_type2, val_1);
}
