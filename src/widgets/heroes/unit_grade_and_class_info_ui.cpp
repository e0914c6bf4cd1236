/*
 * Shows class letters and grade stars together, and clears the letters for a class outside A to
 * SSS.
 */
#include "widgets/heroes/unit_grade_and_class_info_ui.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"

COMPONENT(UnitGradeAndClassInfoUI)

void UnitGradeAndClassInfoUI::Init(EGrade newGrade, EUnitClass newClass)
{
    grade = newGrade;
    unitClass = newClass;
    // The base Init reads unitClass, so the field has to be set before this.
    if (unitClass >= EUnitClass::A && unitClass <= EUnitClass::SSS)
        UnitClassUI::Init();
    else
        classText->SetText("");
    // A grade whose value is 2 shows stars 0, 1 and 2.
    for (std::int32_t i = 0; i < std::ssize(stars); ++i)
        stars[i]->Object()->Show(i <= ToInt(grade));
}
