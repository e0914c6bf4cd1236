#include "engine/scene/component.h"

// The root of a scene that only stands between two others.
class TempScene : public Component {
public:
    FIELDS_OF(Component)
};
COMPONENT(TempScene)

// Marks a scene that is loaded only to get rid of the one before.
class UnloadScene : public Component {
public:
    FIELDS_OF(Component)
};
COMPONENT(UnloadScene)
