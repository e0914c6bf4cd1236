#pragma once

#include "engine/core/color.h"

// The colour of a line in a ranking: the player's own stands out, and so do the first three places.
Color RankColor(std::int32_t accountID, std::int32_t rank);
