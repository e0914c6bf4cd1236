#pragma once

#include "engine/scene/component.h"

class ResourceReward;
struct BRResourceInfo;

// What a step costs, with what the player holds or lacks of each part. Templates: "common:CostRow" (cells, each above its
// stock) and "common:CostPills" (icon and amount in a line).
class CostRow : public Component {
public:
    using Costs = std::vector<Ref<BRResourceInfo>>;

    Link<SceneObject> origin; // copied for each cost: a ResourceReward at or below it, and perhaps a label "Stock"
    FIELDS_OF(Component, origin)

    // A table's empty columns, without a type or an amount, are left out. Show them again when the player's stock has changed.
    void Show(const Costs& costs);

private:
    std::vector<Link<SceneObject>> cells;
};
