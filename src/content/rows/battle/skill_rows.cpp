/*
 * Gathers the resource columns of a special skill's learning or upgrade row into one list of
 * costs.
 */
#include "content/rows/battle/skill_rows.h"

#include "content/rows/resource_columns.h"

std::vector<Ref<BRResourceInfo>> SpecialSkillLearnTableInfo::GetLeanResource() const
{
    // The row has three fixed sets of columns; a fourth cost would need new members, their FIELDS
    // entries and a line here.
    return FilledResources({
        ResourceOf(Resource1_Type1, Resource1_Type2, Resource1_Val1),
        ResourceOf(Resource2_Type1, Resource2_Type2, Resource2_Val1),
        ResourceOf(Resource3_Type1, Resource3_Type2, Resource3_Val1),
    });
}

std::vector<Ref<BRResourceInfo>> SpecialSkillGradeUpTableInfo::GetUpgradeResource() const
{
    return FilledResources({
        ResourceOf(Resource1_Type1, Resource1_Type2, Resource1_Val1),
        ResourceOf(Resource2_Type1, Resource2_Type2, Resource2_Val1),
        ResourceOf(Resource3_Type1, Resource3_Type2, Resource3_Val1),
    });
}
