#pragma once

#include "engine/scene/component.h"

class Label;
class ResourceReward;
struct BRResourceInfo;

// What a step costs, with what the player holds or lacks of each part. Templates: "common:CostRow" (cells, each above its
// stock) and "common:CostPills" (icon and amount in a line).
class CostRow : public Component {
public:
    using Costs = std::vector<Ref<BRResourceInfo>>;

    Link<SceneObject> origin; // copied for each cost: a ResourceReward at or below it, and perhaps a label "Stock"
    FIELDS_OF(Component, origin)

    // A table's empty columns, without a type or an amount, are left out. What is shown follows the player's stock.
    void Show(const Costs& costs);

protected:
    void Start() override;

private:
    void Draw();

    Costs shown;
    std::vector<Link<SceneObject>> cells;
};

// Writes how much the player holds of a cost, or how much he lacks.
void ShowStock(Label& label, const BRResourceInfo& cost);
