/*
 * Makes detached copies of a hero and describes a hero as a resource.
 */
#include "base/records/heroes/br_unit_info.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"

BRUnitInfo::~BRUnitInfo() = default;

Ref<BRUnitInfo> BRUnitInfo::CopyInfo() const
{
    const auto copy = Ref<BRUnitInfo>::Make(*this);
    // NONE is -1, so the copy cannot be taken for the original by uid.
    copy->UID = ToInt(ETYPE::NONE);
    copy->AwakenRewardGrade = -1;
    return copy;
}

Ref<BRResourceInfo> BRUnitInfo::ToBRResource() const
{
    // Carries the ID but not the UID, so it names the kind of hero, not this one.
    return Ref<BRResourceInfo>::Make(ResourceType::Unit, ID, -1);
}
