/*
 * Builds resource records from groups of columns and filters out the empty groups.
 */
#include "content/rows/resource_columns.h"

#include "base/records/account/br_resource_info.h"

Ref<BRResourceInfo> ResourceOf(std::int32_t type1, std::int32_t type2, std::int64_t amount)
{
    // Fills what the short form lacks: (5, 2, 100) becomes (5, 2, -1, 100, 0, 0).
    return ResourceOf(type1, type2, -1, amount, 0, 0);
}

Ref<BRResourceInfo> ResourceOf(std::int32_t type1, std::int32_t type2, std::int32_t type3, std::int64_t value1,
                               std::int32_t value2, std::int32_t value3)
{
    return Ref<BRResourceInfo>::Make(type1, type2, type3, value1, value2, value3);
}

std::vector<Ref<BRResourceInfo>> FilledResources(std::vector<Ref<BRResourceInfo>> groups)
{
    // Reads through each group, so none may be null. The list was passed by value, so a caller's
    // own copy keeps its length; a first type of 0 is not dropped.
    std::erase_if(groups, [](const auto& group) { return group->Type1 == -1; });
    return groups;
}
