/*
 * Copies an accessory together with its stat slots and describes it as a resource.
 */
#include "base/records/items/br_accessory_info.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_accessory_effect_info.h"

Ref<BRAccessoryInfo> BRAccessoryInfo::Clone() const
{
    const auto copy = Ref<BRAccessoryInfo>::Make(*this);
    // Copying the record copied only the Refs; without this loop, a change to a slot would show in
    // both accessories.
    for (auto& slot : copy->vecEffectInfo)
        slot = slot.Clone();
    return copy;
}

Ref<BRResourceInfo> BRAccessoryInfo::ToBRResource() const
{
    return Ref<BRResourceInfo>::Make(ResourceType::Accessory, ID, -1, UID);
}
