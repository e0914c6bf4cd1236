#pragma once

#include "engine/core/enum.h"

// The sizes of a resource's icon.
ENUM(ResourceIconScaleType, small = 0, medium = 1, large = 2)
