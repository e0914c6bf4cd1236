#pragma once

#include "engine/core/ref.h"

struct DungeonData;

// The dungeon at which the story map opens: the one selected, else that at which it was left, else the newest of the stored
// season and difficulty.
Ref<const DungeonData> OpeningDungeonOfStoryMap();
