/*
 * Shows as many stars as a grade calls for and skips the work when nothing changes.
 */
#include "widgets/heroes/unit_grade_ui.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/layout/layout.h"

COMPONENT(UnitGradeUI)

void UnitGradeUI::Init(EGrade value)
{
    // Without isInitialized, a first call with the default grade would be skipped.
    if (isInitialized && grade == value)
        return;
    grade = value;
    isInitialized = true;
    for (std::int32_t i = 0; i < std::ssize(stars); ++i)
        stars[i]->Object()->Show(i <= ToInt(grade));
    Layout::RebuildNow(contentsObj ? contentsObj : Object());
}
