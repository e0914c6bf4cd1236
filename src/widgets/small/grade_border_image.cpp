/*
 * Uses the grade's number as an index into the sprites, after checking its range.
 */
#include "widgets/small/grade_border_image.h"

COMPONENT(GradeBorderImage)

void GradeBorderImage::UpdateUI()
{
    if (const std::int32_t index = ToInt(grade); index >= 0 && index < std::ssize(gradeImage))
        targetImage->SetSprite(gradeImage[index]);
}
