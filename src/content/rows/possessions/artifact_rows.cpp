/*
 * Gathers the flat stat and material columns of artifact rows into lists.
 */
#include "content/rows/possessions/artifact_rows.h"

#include "content/rows/possessions/item_rows.h"
#include "content/rows/resource_columns.h"

std::vector<StatEffect> ArtifactUniqueEffect::GetStatList() const
{
    return FilledStats({{stat_Type, stat_Effect}});
}

std::vector<Ref<BRResourceInfo>> ArtifactBossCreate::GetCost() const
{
    // Gold has its own column and is not added here, so the full price needs both.
    return FilledResources({
        ResourceOf(Material_1_Type1, Material_1_Type2, Material_1_Val1),
        ResourceOf(Material_2_Type1, Material_2_Type2, Material_2_Val1),
        ResourceOf(Material_3_Type1, Material_3_Type2, Material_3_Val1),
    });
}
