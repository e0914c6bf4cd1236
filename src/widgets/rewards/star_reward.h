#pragma once

#include "base/enums/rewards/collection_type.h"
#include "engine/core/fields.h"
#include "engine/scene/component.h"

class Image;

// The three small stars of one dungeon.
class StarReward : public Component {
public:
    std::vector<Link<Image>> listStar;
    FIELDS_OF(Component, listStar)

    // Shows a star for each of the dungeon's star rewards; grey unless the counter of that type says that it is earned.
    void InitStar(std::int32_t dungeonID, CollectionType collectionType);
};
