#pragma once

#include "engine/core/enum.h"

// The buttons that an accessory's popup offers.
ENUM(PBAccessoryInfoButtonFlag, LOCK = 1, EQUIP = 2, FUSION = 4, STAT_CHANEG = 8)
