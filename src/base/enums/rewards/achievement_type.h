#pragma once

#include "engine/core/enum.h"

// The ladders of one-time rewards.
ENUM(AchievementType, None = -1, HeroRoad = 2, ArenaGrade = 3, TagArenaGrade = 4, WorldArenaGrade = 5)
