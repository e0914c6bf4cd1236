#pragma once

#include "engine/core/enum.h"

// How a guild takes new members.
ENUM(JoinType, guildOpenTypeOpen = 0, guildOpenTypeClose = 1, guildOpenTypeHide = 2)
