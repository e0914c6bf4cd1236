#pragma once

#include "engine/core/enum.h"

// How eagerly asset packs are let go to save memory.
ENUM(AssetUnloadOption, VERY_VERY_LOW = 1, VERY_LOW = 3, LOW = 5, DEFAULT = 7)
