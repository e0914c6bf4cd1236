/*
 * Fills the grade badge of an item cell and swaps the cell's plain parts for the badge's ground
 * while the badge is on show. Init and ScaleLetter find the parts themselves, so neither depends
 * on Created having run.
 */
#include "widgets/cells/resource_reward_grade_ui.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "widgets/small/grade_border_image.h"
#include "widgets/small/grade_text.h"

COMPONENT(ResourceRewardGradeUI)

void ResourceRewardGradeUI::Init(std::int32_t grade, std::int32_t level)
{
    // A badge in a hidden cell is filled before it is created.
    FindParts();
    gradeText->grade = static_cast<EGrade>(grade);
    gradeText->levelCount = level;
    gradeText->UpdateUI();
    for (const auto& image : {gradeBorderImage, ground}) {
        // The ground is optional, and a badge without a border image is accepted too.
        if (!image)
            continue;
        image->grade = static_cast<EGrade>(grade);
        image->UpdateUI();
    }
}

void ResourceRewardGradeUI::ScaleLetter(float factor)
{
    // The factor replaces the last scale instead of multiplying it: 0.5 given twice leaves 0.5,
    // not 0.25.
    FindParts();
    (plate ? plate : gradeText->text->Object())->transform.SetLocalScale(factor);
}

void ResourceRewardGradeUI::FindParts()
{
    gradeText = Object()->Get<GradeText>();
    gradeBorderImage = Object()->Get<GradeBorderImage>();
}

void ResourceRewardGradeUI::Shown()
{
    ShowInCell(true);
}

void ResourceRewardGradeUI::Hidden()
{
    ShowInCell(false);
}

void ResourceRewardGradeUI::ShowInCell(bool on)
{
    ShowPart(ground, on);
    // These take the opposite state of the ground, so they return when the badge hides.
    for (const auto& part : covered)
        ShowPart(part, !on);
}
