#include "engine/scene/component.h"

// Marks the hero dungeon's panel in a world template. All that it shows is the template's.
class WorldHeroDungeonInfoUI : public Component {
public:
    FIELDS_OF(Component)
};
COMPONENT(WorldHeroDungeonInfoUI)
