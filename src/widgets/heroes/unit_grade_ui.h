#pragma once

#include "base/enums/heroes/e_grade.h"
#include "engine/scene/component.h"

class Image;

// A hero's grade as a row of stars.
class UnitGradeUI : public Component {
public:
    Link<SceneObject> contentsObj; // the row
    std::vector<Link<Image>> stars;
    EGrade grade = EGrade::Grade_1;
    bool isInitialized = false;
    FIELDS_OF(Component, contentsObj, stars, grade, isInitialized)

    void Init(EGrade value);
};
