/*
 * Turns the three flat reward column groups of a point-range row into a list of resource objects.
 */
#include "content/rows/dimension_gap_rows.h"

#include "content/rows/resource_columns.h"

std::vector<Ref<BRResourceInfo>> DimensionGapPointRewardExcel::GetReward() const
{
    // Groups go in by column order: 1, 2, 3.
    return FilledResources({
        ResourceOf(Resource_1_Type1, Resource_1_Type2, Resource_1_Val1),
        ResourceOf(Resource_2_Type1, Resource_2_Type2, Resource_2_Val1),
        ResourceOf(Resource_3_Type1, Resource_3_Type2, Resource_3_Val1),
    });
}
