/*
 * Shows what one place of a request demands and which hero fills it. Init draws the demands and
 * ends by emptying the place; Select changes only the choice and its picture. A choice must
 * therefore be made after Init, which would discard it.
 */
#include "widgets/requests/request_unit_select.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/requests/request_rows.h"
#include "engine/ui/graphics/image.h"
#include "widgets/heroes/hero_badges.h"
#include "widgets/heroes/unit_class_ui.h"
#include "widgets/heroes/unit_grade_ui.h"

COMPONENT(RequestUnitSelect)

void RequestUnitSelect::Init(Ref<const RequestUnitSlot> slot)
{
    slotInfo = slot;
    const bool isForOneHero = slot->RequestSlotType == RequestUnitSlot::ForOneHero;
    // The slot's type decides where the grade stands. For one hero, the first value is his ID and
    // the second the grade; otherwise the grade is the third, which leaves the second free for an
    // element.
    const auto leastGrade = static_cast<EGrade>(isForOneHero ? slot->RequestSlotVal2 : slot->RequestSlotVal3);
    ShowBadge(*this, gradeUI, "UnitGradeUI", unitGradeObj, std::optional(leastGrade), gradeLoad);

    const auto wanted = isForOneHero ? BMUnit::GetUnitInfo(slot->RequestSlotVal1) : nullptr;
    ShowBadge(*this, classUI, "UnitClassUI", unitClassObj,
              wanted ? std::optional(BMUnit::GetUnitClass(slot->RequestSlotVal1)) : std::nullopt, classLoad);
    unitTypeImage->Object()->Show(bool(wanted));
    if (wanted) {
        // He is drawn in the skin of the player's own copy, or with -1 as the skin if the player
        // has none.
        const auto owned = BMUserInfo::GetUnitInfoFromID(slot->RequestSlotVal1);
        BMUnit::SetUnitProfile(slot->RequestSlotVal1, unitTypeImage, owned ? owned->GetSkinIndex() : -1);
    }

    // A slot of this type may still name no element, which it says with -1.
    const bool needsElement = slot->RequestSlotType == RequestUnitSlot::ForGroupAndElement && slot->RequestSlotVal2 != -1;
    unitElementTypeIcon->Object()->Show(needsElement);
    if (needsElement)
        BMUnit::SetUnitElementIcon(slot->RequestSlotVal2, unitElementTypeIcon);
    Select(nullptr);
}

void RequestUnitSelect::Select(Ref<BRUnitInfo> hero)
{
    selectUnit = hero;
    profile->Object()->Show(bool(hero));
    if (hero)
        BMUnit::SetUnitProfile(hero->ID, profile, hero->GetSkinIndex());
}
