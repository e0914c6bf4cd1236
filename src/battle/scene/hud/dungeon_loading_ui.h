#pragma once

#include "engine/scene/scene_object.h"

// The dungeon's name, over the field as a battle begins. Template: "common:DungeonLoadingUI".
class DungeonLoadingUI : public Component {
public:
    FIELDS_OF(Component)

    Subject<std::int32_t> endCallback;

    // Its animation calls this at its end.
    void RemoveSelf();
    METHODS(RemoveSelf)
};
