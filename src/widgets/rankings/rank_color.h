#pragma once

#include "engine/core/color.h"

// The colour of a line in a ranking: the first three places stand out.
Color RankColor(std::int32_t rank);
// The same among players, where the player's own line stands out too.
Color RankColor(std::int32_t accountID, std::int32_t rank);
