#pragma once

#include "engine/core/enum.h"

// The store that a build is made for.
ENUM(MarketType, None = 0, AOS = 20, IOS = 30)
