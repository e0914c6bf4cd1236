#include "data/rules/costs.h"

#include "base/records/account/br_resource_info.h"
#include "data/player/possessions/resources.h"

bool CanPay(std::int64_t amount, ResourceType type, std::int32_t type2)
{
    return BMUserInfo::CompareResourceValue(amount, type, type2, -1);
}

bool CanPay(std::int64_t amount, std::int32_t type1, std::int32_t type2)
{
    return CanPay(amount, static_cast<ResourceType>(type1), type2);
}

bool CanPay(const Ref<BRResourceInfo>& cost)
{
    return !cost || BMUserInfo::CompareResourceValue(*cost);
}

bool CanPayEach(const std::vector<Ref<BRResourceInfo>>& costs)
{
    return std::ranges::all_of(costs, [](const auto& cost) { return BMUserInfo::CompareResourceValue(*cost); });
}

Ref<BRResourceInfo> ChargedIfHeld(const Ref<BRResourceInfo>& cost)
{
    if (CanPay(cost))
        return cost;
    const auto nothing = cost.Clone();
    nothing->Value1 = 0;
    return nothing;
}
