#pragma once

#include "base/enums/heroes/e_grade.h"
#include "widgets/heroes/unit_class_ui.h"

class Image;

// A hero's class letters with its grade's stars beside them. Template: "common:UnitGradeAndClassInfoUI".
class UnitGradeAndClassInfoUI : public UnitClassUI {
public:
    std::vector<Link<Image>> stars;
    EGrade grade = EGrade::Grade_1;
    FIELDS_OF(UnitClassUI, stars, grade)

    void Init(EGrade newGrade, EUnitClass newClass);
};
