#include "engine/scene/component.h"

// The root of the rhythm dungeon's scene. That mode can't be played, so it does nothing.
class RhythmDungeonPlayScene : public Component {
public:
    FIELDS_OF(Component)
};
COMPONENT(RhythmDungeonPlayScene)
