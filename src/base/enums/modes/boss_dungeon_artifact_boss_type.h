#pragma once

#include "engine/core/enum.h"

// The bosses of the artifact dungeons.
ENUM(BossDungeonArtifactBossType, Phoenix = 0, Salamender = 1, Colossus = 2)
