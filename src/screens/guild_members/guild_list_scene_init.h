#pragma once

#include "framework/scenes/base_scene.h"

// What the tabs of the list of guilds see of their scene.
class GuildListSceneDataDepedency : public BaseScene {
public:
    enum class ESTATE { RECOMMEND, CREATE, INVITE };
    FIELDS_OF(BaseScene)

    ReactiveView<ESTATE> OnStateChanged() const { return state; }

protected:
    Reactive<ESTATE> state;
};
