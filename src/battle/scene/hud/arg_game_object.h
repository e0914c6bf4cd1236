#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"

// Leads to a label somewhere in a template, such as the timer on the start button of a live battle.
class ArgGameObject : public Component {
public:
    Link<SceneObject> arg;
    FIELDS_OF(Component, arg)

    Link<Label> GetText() const { return arg ? arg->Get<Label>() : nullptr; }
};
