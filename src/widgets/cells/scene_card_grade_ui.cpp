/*
 * Writes level 1 on a scene card's badge and redraws the grade that its grade text already holds.
 */
#include "widgets/cells/scene_card_grade_ui.h"

#include "framework/text/bctm_pro.h"
#include "widgets/small/grade_text.h"

COMPONENT(SceneCardGradeUI)

namespace {

constexpr std::int32_t LevelOfNewCard = 1;

} // namespace

void SceneCardGradeUI::UpdateUI()
{
    enhanceCountText->SetText(LevelOfNewCard);
    gradeCountText->UpdateUI();
}
