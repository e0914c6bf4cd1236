#pragma once

#include "base/type3_key.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRPartyInfo;

namespace BMUserInfo {

// A hero who gave way in a dungeon that takes his place.
struct DisplacedHero {
    Ref<BRPartyInfo> slot;               // as it was before
    std::optional<std::int64_t> settled; // whom the player has sent there since: once the server has saved that, it holds
};

// By the keys of their places. A sign-out forgets them.
OrderedMap<Type3Key, DisplacedHero>& DisplacedHeroes();

} // namespace BMUserInfo
