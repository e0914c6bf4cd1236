/*
 * Builds the cost lists of commander and music upgrades from two resource slots in each row.
 */
#include "content/rows/possessions/commander_rows.h"

#include "content/rows/resource_columns.h"

std::vector<Ref<BRResourceInfo>> CommanderLvUpTableInfo::GetCost() const
{
    // These rows have no column for the second type, so -1 is passed in its place; ResourceID_1 is
    // the first type.
    return FilledResources({ResourceOf(ResourceID_1, -1, Val_1), ResourceOf(ResourceID_2, -1, Val_2)});
}

std::vector<Ref<BRResourceInfo>> CommanderTierUpTableInfo::GetCost() const
{
    return FilledResources({ResourceOf(ResourceID_1, -1, Val_1), ResourceOf(ResourceID_2, -1, Val_2)});
}

std::vector<Ref<BRResourceInfo>> CommanderPassiveLvUpInfo::GetCost() const
{
    return FilledResources({ResourceOf(ResourceID_1, -1, Val_1), ResourceOf(ResourceID_2, -1, Val_2)});
}

std::vector<Ref<BRResourceInfo>> BgmLearnInfo::GetCost() const
{
    // Music rows do carry a second type for each slot, so it is passed on instead of -1.
    return FilledResources({
        ResourceOf(ResourceID_1, ResourceID_1_Type2, Val_1),
        ResourceOf(ResourceID_2, ResourceID_2_Type2, Val_2),
    });
}

std::vector<Ref<BRResourceInfo>> BgmGradeUpInfo::GetCost() const
{
    // ResultBgmID is what the upgrade yields and stays out of the cost.
    return FilledResources({
        ResourceOf(ResourceID_1, ResourceID_1_Type2, Val_1),
        ResourceOf(ResourceID_2, ResourceID_2_Type2, Val_2),
    });
}
