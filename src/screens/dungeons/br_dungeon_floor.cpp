#include "engine/scene/component.h"

// Marks an object of a template as a floor. It does nothing.
class BRDungeonFloor : public Component {
public:
    FIELDS_OF(Component)
};
COMPONENT(BRDungeonFloor)
