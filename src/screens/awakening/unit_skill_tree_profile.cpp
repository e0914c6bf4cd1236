/*
 * Draws a hero's face with the cover and the stars of the grade passed in, while the face and skin
 * come from his own record.
 */
#include "screens/awakening/unit_skill_tree_profile.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/graphics/image.h"
#include "widgets/heroes/hero_badges.h"
#include "widgets/heroes/unit_grade_ui.h"

COMPONENT(UnitSkillTreeProfile)

void UnitSkillTreeProfile::Init(const BRUnitInfo& hero, std::int32_t grade)
{
    BMUnit::SetGradeSkillCoverSprite(grade, gradeCover);
    BMUnit::SetUnitProfile(hero.ID, unitImage, hero.GetSkinIndex());
    ShowBadge(*this, gradeUI, "UnitGradeUI", unitGradeObj, std::optional(static_cast<EGrade>(grade)), gradeLoad);
}
