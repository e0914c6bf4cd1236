#pragma once

#include "engine/core/enum.h"

// The conditions for opening shop goods that the client checks itself.
ENUM(GoodsOpenClientType, DungeonClear = 100, ArenaWin = 101, OrdealClear = 102, TutorialClear = 103, GetSSUnit = 104)
