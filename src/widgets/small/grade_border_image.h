#pragma once

#include "base/enums/heroes/e_grade.h"
#include "engine/ui/graphics/image.h"

// The border of a grade. Set the grade, then call UpdateUI; a grade without a sprite leaves the picture as it is.
class GradeBorderImage : public Component {
public:
    std::vector<Ref<Sprite>> gradeImage; // by grade
    EGrade grade = EGrade::Grade_1;
    Link<Image> targetImage;
    FIELDS_OF(Component, gradeImage, grade, targetImage)

    void UpdateUI();
};
