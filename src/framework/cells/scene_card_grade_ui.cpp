/*
 * Shows a scene card as a new one, at enhancement level 1, and refreshes its grade text.
 */
#include "framework/cells/scene_card_grade_ui.h"

#include "framework/text/bctm_pro.h"
#include "framework/widgets/grade_text.h"

COMPONENT(SceneCardGradeUI)

namespace {

constexpr std::int32_t LevelOfNewCard = 1;

} // namespace

void SceneCardGradeUI::UpdateUI()
{
    enhanceCountText->SetText(LevelOfNewCard);
    gradeCountText->UpdateUI();
}
