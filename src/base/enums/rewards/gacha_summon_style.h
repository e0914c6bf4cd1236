#pragma once

#include "engine/core/enum.h"

// The ways in which a summon is drawn.
ENUM(GachaSummonStyle, Classic = 0, ChoiceCube = 1)
