#pragma once

#include "engine/scene/component.h"

// Where a skill's cut-in effects are put. Of each kind the one created last counts; it is none once that is destroyed.

// Stays in front of the camera, whatever that does.
class SkillCutBGObject : public Component {
public:
    FIELDS_OF(Component)

    static Link<SceneObject> skillcutBG();

protected:
    void Created() override;
    void LateUpdate() override;
};

// Stands on a canvas of the screen, for movies.
class SkillCutCanvasObject : public Component {
public:
    FIELDS_OF(Component)

    static Link<SceneObject> skillcutCanvas();

protected:
    void Created() override;
};
