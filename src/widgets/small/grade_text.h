#pragma once

#include "base/enums/heroes/e_grade.h"
#include "engine/ui/graphics/label.h"

// The letter of a grade in its colour, such as "A" or "A+2". Set the fields, then call UpdateUI.
class GradeText : public Component {
public:
    Link<Label> text;
    EGrade grade = EGrade::Grade_1;
    std::int32_t levelCount = 0;
    std::vector<Link<Graphic>> plates; // optional: these take the colour, and the letter keeps its own
    FIELDS_OF(Component, text, grade, levelCount, plates)

    void UpdateUI();
};
