/*
 * Builds a boss floor's entry cost from its three cost columns.
 */
#include "content/rows/dungeon_rows.h"

#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> PersonalBossInfo::ToCostBRResource() const
{
    return ResourceOf(CostType1, CostType2, Costvalue);
}
