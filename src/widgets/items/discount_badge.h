#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class ResourceReward;

// Tells how much the collected skins take off a price in gold. Template: "common:DiscountBadge", for the corner of its cell.
class DiscountBadge : public Component {
public:
    Link<BCTMPro> saleText;
    FIELDS_OF(Component, saleText)

    // After the cell has drawn the reduced price. The badge shows, and the price turns yellow, while there is a discount
    // (per mille) and the player can pay.
    void Mark(ResourceReward& goldCell, std::int32_t sale);
};
