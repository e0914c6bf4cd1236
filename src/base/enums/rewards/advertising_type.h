#pragma once

#include "engine/core/enum.h"

// What watching an advertisement is rewarded with.
ENUM(AdvertisingType, AdvertisingType_Gacha = 0, AdvertisingType_PostReward = 1)
