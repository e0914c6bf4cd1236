#include "engine/scene/component.h"

// A mark that some effects carry.
class FX_MoveAround : public Component {
public:
    FIELDS_OF(Component)
};
COMPONENT(FX_MoveAround)
