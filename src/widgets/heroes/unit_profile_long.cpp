/*
 * Fills a tall hero card from a record and its table row, and plays the card's entrance. Init
 * stores the record and runs UpdateUI, which draws the portrait, level, badges and awakening slot,
 * and calls ShowTableRow for what depends on the hero's table row. PlayAnimation and SetGrayScale
 * work on the card's parts and don't read the record.
 */
#include "widgets/heroes/unit_profile_long.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/br_local_data.h"
#include "data/rules/heroes/looks/colors.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/hero_badges.h"
#include "widgets/heroes/unit_awaken_slot_helper.h"
#include "widgets/heroes/unit_class_ui.h"
#include "widgets/heroes/unit_grade_ui.h"

COMPONENT(UnitProfileLong)

namespace {

constexpr double StaggerSeconds = 0.02;
constexpr double EntranceSeconds = 0.2;
// Relative to the resting place: the move ends at the local origin, so the card starts 150 below
// it.
constexpr Vec3 EntranceStart{0, -150, 0};

} // namespace

void UnitProfileLong::Created()
{
    // With no record ShowTableRow finds no row, and merely hides the name and the two icons until
    // Init comes.
    if (!unitInfo)
        ShowTableRow();
}

void UnitProfileLong::Init(Ref<BRUnitInfo> hero)
{
    unitInfo = std::move(hero);
    UpdateUI();
}

void UnitProfileLong::UpdateUI()
{
    // The record is dereferenced unchecked here, so UpdateUI needs a hero, unlike ShowTableRow.
    BMUnit::SetUnitProfileLong(*unitInfo, profile);
    if (levelText)
        levelText->SetText(unitInfo->Level);
    ShowTableRow();
    ShowBadge(*this, gradeUI, "UnitGradeUI", unitGradeObj, std::optional(static_cast<EGrade>(unitInfo->Grade)), gradeLoad);
    ShowBadge(*this, classUI, "UnitClassUI", unitClassObj, std::optional(static_cast<EUnitClass>(unitInfo->currentRareness)),
              classLoad);

    const bool isOnHeroList = BMScene::CurrentScene() == SceneType::EUnitList;
    ShowPart(awakenSlotInfo, isOnHeroList);
    if (awakenSlotInfo && isOnHeroList)
        awakenSlotInfo->SetIcon(*unitInfo);
}

// Name, element and role; hidden while there is no hero.
void UnitProfileLong::ShowTableRow()
{
    const auto row = unitInfo ? BMUnit::ExpectedUnitInfo(unitInfo->ID) : nullptr;
    ShowPart(nameText, bool(row));
    ShowPart(elementType, bool(row));
    ShowPart(roleType, bool(row));
    if (!row)
        return;
    nameText->SetStringID(row->NameID);
    BMUnit::SetUnitElementIcon(row->ElementID, elementType);
    BMUnit::SetUnitRoleTypeIcon(row->RoleType, roleType);
    if (ground)
        ground->SetColor(BMUnit::GetElementGroundColor(row->ElementID));
}

void UnitProfileLong::PlayAnimation(std::int32_t index)
{
    const auto moving = canvasGroup->Object();
    // An entrance still under way would go on writing position and alpha over the start values set
    // below.
    entrance.Kill();
    const auto steps = BMScene::Sequence();
    // Without a sequence the card goes straight to its end state: at the origin and opaque.
    moving->transform.SetLocalPosition(steps ? EntranceStart : Vec3{});
    canvasGroup->SetAlpha(steps ? 0 : 1);
    if (!steps)
        return;
    // Index 5 waits 5 * 0.02 = 0.1 s; then fade and move run together for 0.2 s, so that card is
    // done after 0.3 s.
    entrance = steps.AppendInterval(index * StaggerSeconds)
                   .Append(Tweens::Fade(canvasGroup, 1, EntranceSeconds).SetEase(Ease::InSine))
                   .Join(Tweens::Move(moving, {}, EntranceSeconds, Tweens::Space::Local).SetEase(Ease::OutQuad));
}

void UnitProfileLong::SetGrayScale(bool on)
{
    profile->SetMaterial(on ? BRLocalData::grayScale() : nullptr);
}
