#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

namespace Examples {

// The player with five of his heroes on the field, from that place in his list on.
Ref<BRArenaMatchUser> WorldArenaLineUp(std::size_t firstHero);

} // namespace Examples
