#pragma once

#include "engine/core/ordered_map.h"

struct ItemInfo;

// One record for each item id: the item definitions, with the lists of equipment, artifacts, scene cards, runes, accessories
// and skins merged into them. The unique effects and the hero skins must be loaded.
OrderedMap<std::int32_t, Ref<const ItemInfo>> ReadItemCatalog();
