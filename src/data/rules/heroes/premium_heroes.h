#pragma once

#include "engine/core/ref.h"

struct PremiumUnitCreateInfo;

// Heroes that are made from premium material.
namespace BMUnit {

const std::vector<Ref<const PremiumUnitCreateInfo>>& GetPremiumUnitList();
Ref<const PremiumUnitCreateInfo> GetPremiumUnitInfo(std::int32_t createID);

} // namespace BMUnit
