#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "engine/scene/component.h"

// On a hero card: the place in the party whose hero the card is to show.
class UnitProfilePosition : public Component {
public:
    EUnitPosition position = EUnitPosition::None;
    FIELDS_OF(Component, position)
};
