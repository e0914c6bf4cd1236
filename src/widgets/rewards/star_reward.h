#pragma once

#include "base/enums/rewards/collection_type.h"
#include "engine/core/fields.h"
#include "engine/core/geometry.h"
#include "engine/scene/component.h"

class Image;

// The three small stars of one dungeon. Template: "common:StarReward".
class StarReward : public Component {
public:
    std::vector<Link<Image>> listStar;
    FIELDS_OF(Component, listStar)

    // Shows a star for each of the dungeon's star rewards; grey unless the counter of that type says that it is earned.
    void InitStar(std::int32_t dungeonID, CollectionType collectionType);

protected:
    // Counted from 1.
    virtual void StarShown(std::int32_t /*starIndex*/, bool /*isEarned*/) {}
};

// The large ones, of which those that are earned hop one after another. Template: "common:StarRewardBig".
class StarRewardBig : public StarReward {
public:
    FIELDS_OF(StarReward)

protected:
    void StarShown(std::int32_t starIndex, bool isEarned) override;

private:
    std::vector<Vec2> restPositions;
};
