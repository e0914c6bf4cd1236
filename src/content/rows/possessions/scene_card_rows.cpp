/*
 * Converts the columns of card rows into stat lists and resource records through the shared
 * helpers.
 */
#include "content/rows/possessions/scene_card_rows.h"

#include "content/rows/possessions/item_rows.h"
#include "content/rows/resource_columns.h"

std::vector<StatEffect> SceneCardStat::GetStatList(bool goldenCard) const
{
    // The golden effect replaces the normal one and is not added to it; a `stat_Type` of -1 gives
    // an empty list.
    return FilledStats({{stat_Type, goldenCard ? golden_stat_Effect : stat_Effect}});
}

Ref<BRResourceInfo> SceneCardCreateCost::ToCost() const
{
    return ResourceOf(Cost_ResourceType_1, Cost_ResourceType_2, Cost_ResourceVal_1);
}

Ref<BRResourceInfo> SceneCardCreateSlot::ToOpenCost() const
{
    return ResourceOf(OpenCost_Type1, OpenCost_Type2, OpenCost_Val1);
}
