#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/component.h"

// The stairs of the tower slide by one floor, and the climber hops onto them.
class OrdealDungeonStairAnimation : public Component {
public:
    Link<SceneObject> monster; // the climber
    FIELDS_OF(Component, monster)

    void MoveUp();
    void MoveDown();

protected:
    void Update() override;

private:
    void Slide(float y, double seconds);
    void HopIn();

    Tween sliding;
};
