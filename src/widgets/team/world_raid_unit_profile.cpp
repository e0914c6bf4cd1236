#include "widgets/team/world_raid_unit_profile.h"

#include "base/enums/heroes/e_grade.h"
#include "base/enums/heroes/e_unit_class.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"
#include "widgets/heroes/hero_badges.h"
#include "widgets/heroes/unit_class_ui.h"
#include "widgets/heroes/unit_grade_ui.h"

COMPONENT(WorldRaidUnitProfile)

void WorldRaidUnitProfile::Init(const Ref<BRUnitInfo>& hero, Color colour)
{
    const auto equipped = BRUnitInfoAndItem::CreateUnitInfo(hero);
    blockImage->SetColor(colour);
    levelText->SetText(hero->Level);
    powerText->SetText(Truncate64(BMUnit::GetTotalPower(equipped)));
    ShowBadge(*this, gradeUI, "UnitGradeUI", unitGradeObj, std::optional(static_cast<EGrade>(hero->Grade)), gradeLoad);
    ShowBadge(*this, classUI, "UnitClassUI", unitClassObj, std::optional(static_cast<EUnitClass>(hero->currentRareness)),
              classLoad);

    const std::pair look(equipped->GetSkinIndex(), BMUnit::GetSkin(*equipped));
    if (std::exchange(shownLook, look) == look && unit->unitID == hero->ID)
        return;
    unit->Object()->Show(false);
    unit->InstantiateUnitSDPrefabAsync(equipped, [this, colour] {
        unit->Figure()->SetSlotColor("rim", colour);
        unit->Object()->Show(true);
        unit->WaitAni();
    });
}
