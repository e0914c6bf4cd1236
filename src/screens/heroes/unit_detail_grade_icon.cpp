#include "screens/heroes/unit_detail_grade_icon.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"

COMPONENT(UnitDetailGradeIcon)

void UnitDetailGradeIcon::UpdateUI()
{
    if (!unitInfo)
        return;
    const std::int32_t slots = custom ? customValue : BMUnit::GetUnitMaxTier(unitInfo);
    for (std::int32_t i = 0; i < std::ssize(gradeBack); ++i)
        gradeBack[i]->Show(i < slots);
    for (std::int32_t i = 0; i < std::ssize(gradeIcon); ++i) {
        gradeIcon[i]->Object()->Show(i < unitInfo->Tier);
        BMUnit::SetUnitGradeIconString(unitInfo->Grade, gradeIcon[i]);
    }
}
