#pragma once

#include "engine/core/ref.h"

struct BRResourceInfo;

// A new record of the resource that a group of columns names.
Ref<BRResourceInfo> ResourceOf(std::int32_t type1, std::int32_t type2, std::int64_t amount);
Ref<BRResourceInfo> ResourceOf(std::int32_t type1, std::int32_t type2, std::int32_t type3, std::int64_t value1,
                               std::int32_t value2, std::int32_t value3);

// The groups that are not empty, in their order. A first type of -1 marks an empty group.
std::vector<Ref<BRResourceInfo>> FilledResources(std::vector<Ref<BRResourceInfo>> groups);
