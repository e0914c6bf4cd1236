#pragma once

#include "base/enums/rewards/resource_type.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// Whether the player holds a cost, in the forms in which tables state them.
bool CanPay(std::int64_t amount, ResourceType type, std::int32_t type2 = -1);
bool CanPay(std::int64_t amount, std::int32_t type1, std::int32_t type2 = -1);
// None costs nothing.
bool CanPay(const Ref<BRResourceInfo>& cost);
// Each cost is tested by itself.
bool CanPayEach(const std::vector<Ref<BRResourceInfo>>& costs);

// What is taken where whoever lacks the cost pays nothing.
Ref<BRResourceInfo> ChargedIfHeld(const Ref<BRResourceInfo>& cost);
