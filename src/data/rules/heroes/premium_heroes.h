#pragma once

#include "engine/core/ref.h"

struct PremiumUnitCreateInfo;

// Heroes that are made from premium material.
namespace BMUnit {

const std::vector<Ref<const PremiumUnitCreateInfo>>& GetPremiumUnitList();

} // namespace BMUnit
