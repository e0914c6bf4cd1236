#pragma once

#include "engine/scene/component.h"

class DiscountBadge;
class ResourceReward;
struct ItemInfo;

// What one grade-up of a piece of equipment or of a look costs. Template: "popupbox:GradeUpCosts".
class GradeUpCostsUI : public Component {
public:
    Link<ResourceReward> material1, material2, material3, material4; // copies, a further resource, gold, diamonds
    Link<DiscountBadge> saleObj;
    FIELDS_OF(Component, material1, material2, material3, material4, saleObj)

    // A copy that is worn counts as one of those that are needed.
    void Show(const ItemInfo& item, bool isWorn);
};
