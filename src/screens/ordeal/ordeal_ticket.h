#pragma once

#include "base/records/account/br_resource_info.h"

// What a battle in an ordeal tower costs.
inline Ref<BRResourceInfo> OrdealTicket()
{
    return Ref<BRResourceInfo>::Make(ResourceType::OrdealTowerTicket, -1, -1, 1);
}
