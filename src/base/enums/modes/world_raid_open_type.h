#pragma once

#include "engine/core/enum.h"

// Who may enter a world raid room: anybody, or only those invited.
ENUM(WorldRaidOpenType, Public = 0, Private = 1)
