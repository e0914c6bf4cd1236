#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class Image;
class UnitGradeUI;
struct BRUnitInfo;

// A hero's face in the frame of a grade, with that grade's stars. Template: "common:UnitSkillTreeProfile".
class UnitSkillTreeProfile : public Component {
public:
    Link<Image> gradeCover, unitImage;
    Link<SceneObject> unitGradeObj; // where the stars are made
    Link<UnitGradeUI> gradeUI;
    FIELDS_OF(Component, gradeCover, unitImage, unitGradeObj, gradeUI)

    // The grade need not be the hero's own.
    void Init(const BRUnitInfo& hero, std::int32_t grade);

private:
    Slot gradeLoad;
};
