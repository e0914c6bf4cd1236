#include "engine/scene/component.h"

// A note of the artists on a unit's template. The game only has to accept it.
class UnitPreLoadData : public Component {
public:
    bool useObject = false;
    std::int32_t unitID = 0;
    FIELDS_OF(Component, useObject, unitID)
};
COMPONENT(UnitPreLoadData)
