/*
 * Turns the type and value columns of reward and price rows into BRResourceInfo through
 * ResourceOf, which takes all types before the values.
 */
#include "data/rules/dungeons/dungeon_rows.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> BRDungeonFixedRewardData::ToBRResourceInfo() const
{
    return ResourceOf(resource_type1, resource_type2, resource_type3, val_1, val_2, val_3);
}

Ref<BRResourceInfo> FastRewardTime::GetCost() const
{
    return ResourceOf(resourceType1, resourceType2, resourceTypeValue);
}

Ref<BRResourceInfo> StarSystemReward::GetReward() const
{
    return ResourceOf(rewardType1, rewardType2, rewardVal1);
}
