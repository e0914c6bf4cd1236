#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class GradeText;

// The badge of a scene card in an item cell: its grade, and the level of a new card.
class SceneCardGradeUI : public Component {
public:
    Link<BCTMPro> enhanceCountText;
    Link<GradeText> gradeCountText;
    FIELDS_OF(Component, enhanceCountText, gradeCountText)

    void UpdateUI();

protected:
    void Start() override { UpdateUI(); }
};
