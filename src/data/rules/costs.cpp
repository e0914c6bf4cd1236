/*
 * Tests costs against what the player holds by asking BMUserInfo::CompareResourceValue about one
 * cost at a time. Nothing is taken from the player here.
 */
#include "data/rules/costs.h"

#include "base/records/account/br_resource_info.h"
#include "data/player/possessions/resources.h"

bool CanPay(const Ref<BRResourceInfo>& cost)
{
    return !cost || BMUserInfo::CompareResourceValue(*cost);
}

bool CanPayEach(const std::vector<Ref<BRResourceInfo>>& costs)
{
    // Unlike CanPay, this dereferences each entry, so the list must not contain none. An empty
    // list counts as payable.
    return std::ranges::all_of(costs, [](const auto& cost) { return BMUserInfo::CompareResourceValue(*cost); });
}

BMError CheckCosts(const std::vector<Ref<BRResourceInfo>>& costs, BMError ofFirst)
{
    const auto lacking = std::ranges::find_if_not(costs, [](const auto& cost) { return CanPay(cost); });
    // The position in the list is added to the first code: if the third cost is lacking, the
    // result is ofFirst + 2.
    return lacking == costs.end() ? BMError::None : static_cast<BMError>(ToInt(ofFirst) + (lacking - costs.begin()));
}

Ref<BRResourceInfo> LackingPieces(const std::vector<Ref<BRResourceInfo>>& costs)
{
    Ref<BRResourceInfo> lacking;
    for (const auto& cost : costs)
        if (cost->Type1 == ToInt(ResourceType::UnitPieces) && !BMUserInfo::CompareResourceValue(*cost))
            lacking = cost;
    return lacking;
}

Ref<BRResourceInfo> ChargedIfHeld(const Ref<BRResourceInfo>& cost)
{
    if (CanPay(cost))
        return cost;
    // The zero goes into a clone, so the cost that the caller passed keeps its value.
    const auto nothing = cost.Clone();
    nothing->Value1 = 0;
    return nothing;
}
