#pragma once

#include "engine/scene/component.h"

class DungeonSearchUnit;
class SkeletonGraphic;

// Beside a DungeonSearchUnit: gives its figure one look after another, at random, and lets each enter and attack.
class RandomUnitSelect : public Component {
public:
    std::vector<Link<SkeletonGraphic>> aniArray; // entries may be none
    FIELDS_OF(Component, aniArray)

protected:
    void Start() override;

private:
    Sequence Showcase();

    Link<DungeonSearchUnit> target;
};
