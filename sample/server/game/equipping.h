#pragma once

#include "base/enums/heroes/e_item_type.h"

struct BRUnitInfo;

namespace Server {

// Fills a hero's slot with something that the player owns, or empties it with the key -1. Items leave the stock while they are
// worn; skins stay in it; a piece comes off whoever wore it. Refuses what doesn't fit.
void Wear(BRUnitInfo& hero, EItemType slot, std::int64_t key);

} // namespace Server
