#pragma once

#include "engine/core/enum.h"

// The chat channels.
ENUM(ECHAT_TYPE, ALL = 0, GUILD = 1, ADVERTISE = 2, ROOM = 3, INGAME_ALARM = 4)
