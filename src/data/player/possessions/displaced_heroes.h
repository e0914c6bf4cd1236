#pragma once

#include "engine/core/ref.h"

struct BRPartyInfo;

namespace BMUserInfo {

// The party slots, as they were before, whose heroes gave way in a dungeon that takes their places. A sign-out forgets them.
std::vector<Ref<BRPartyInfo>>& DisplacedHeroes();

} // namespace BMUserInfo
