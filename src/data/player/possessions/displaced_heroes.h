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

// By the keys of their places. They are those of the account that is signed in.
OrderedMap<Type3Key, DisplacedHero>& DisplacedHeroes();

// Keeps them on the device, for the account's next sign-in.
void SaveDisplacedHeroes();
// At a sign-in, once the parties are known. Whoever stands in such a place by now, put there on another device, stays.
void LoadDisplacedHeroes();

} // namespace BMUserInfo
