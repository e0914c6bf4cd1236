/*
 * Builds resource lists from the numbered slots of hero rows, both for what a step takes and for
 * what a release gives back.
 */
#include "content/rows/possessions/hero_rows.h"

#include "content/rows/resource_columns.h"

std::vector<Ref<BRResourceInfo>> UnitRarenessInfo::GetResult() const
{
    // Despite the method's name these are inputs; the outcome is in resultRareness.
    return FilledResources({
        ResourceOf(resource_1_Type1, resource_1_Type2, resource_1_Value1),
        ResourceOf(resource_2_Type1, resource_2_Type2, resource_2_Value1),
        ResourceOf(resource_3_Type1, resource_3_Type2, resource_3_Value1),
        ResourceOf(resource_4_Type1, resource_4_Type2, resource_4_Value1),
    });
}

std::vector<Ref<BRResourceInfo>> RemoveGradeReturnInfo::GetResult() const
{
    return FilledResources({
        ResourceOf(Resource1_Type1, Resource1_Type2, Resource1_Val1),
        ResourceOf(Resource2_Type1, Resource2_Type2, Resource2_Val1),
    });
}

std::vector<Ref<BRResourceInfo>> RemoveTierReturnInfo::GetResult() const
{
    // Covers the tier alone; the returns for grade and level come from their own rows.
    return FilledResources({
        ResourceOf(Resource1_Type1, Resource1_Type2, Resource1_Val1),
        ResourceOf(Resource2_Type1, Resource2_Type2, Resource2_Val1),
    });
}
