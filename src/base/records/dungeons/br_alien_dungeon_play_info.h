#pragma once

#include "engine/core/fields.h"

// The player's part in an alien dungeon.
struct BRAlienDungeonPlayInfo {
    std::int32_t DetectAccountID = -1; // the finder
    std::int64_t UID = -1;             // of the dungeon
    std::int32_t DungeonID = -1;
    std::int64_t Damage = -1;
    std::int32_t RewardFlag = -1;
    std::int32_t JoinCount = -1;

    FIELDS(DetectAccountID, UID, DungeonID, Damage, RewardFlag, JoinCount)
};
