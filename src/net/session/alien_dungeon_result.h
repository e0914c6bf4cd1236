#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

#include <vector>

// An alien dungeon after the player's battle in it.
struct AlienDungeonResult {
    Ref<BRAlienDungeonInfo> brAlienDungeonInfo;
    Ref<BRAlienDungeonPlayInfo> brAlienDungeonPlayInfo;
    std::vector<Ref<BRResourceInfo>> reward;
};
