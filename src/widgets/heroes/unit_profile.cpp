/*
 * Draws a hero card either from a record, through Init, or from a bare hero ID, through
 * InitItemID. Init first shows or hides the parts that depend on having a hero and only then
 * returns for an empty card, so the former hero's face, level and badges don't stay visible. The
 * party and block marks stand apart: they change only through their setters, which Init calls when
 * it is given a list.
 */
#include "widgets/heroes/unit_profile.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/modes/special_modes.h"
#include "engine/ui/graphics/image.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/hero_badges.h"
#include "widgets/heroes/unit_awaken_slot_helper.h"
#include "widgets/heroes/unit_class_ui.h"
#include "widgets/heroes/unit_grade_ui.h"

COMPONENT(UnitProfile)

namespace {

bool Holds(const std::vector<std::int64_t>& uids, std::int64_t uid)
{
    return std::ranges::count(uids, uid) > 0;
}

} // namespace

void UnitProfile::Init(Ref<BRUnitInfo> hero, const std::vector<std::int64_t>& uidList, const std::vector<std::int64_t>& blockList)
{
    info = hero;
    ShowGrade(hero ? std::optional(static_cast<EGrade>(hero->Grade)) : std::nullopt);
    ShowClass(hero ? std::optional(static_cast<EUnitClass>(hero->currentRareness)) : std::nullopt);
    ShowPart(profile, bool(hero));
    ShowPart(level, bool(hero));
    ShowPart(type, bool(hero));
    // Hidden up front, because ShowAlienDebuff only ever turns the icon on and has several early
    // returns.
    ShowPart(debuffUnitIcon, false);
    if (!hero)
        return;

    ShowFace(hero->ID, hero->GetSkinIndex());
    if (level)
        level->SetText(hero->Level);
    onChangeUnit.Publish(hero);
    if (awakenSlotInfo)
        awakenSlotInfo->SetIcon(*hero);
    ShowAlienDebuff(hero->ID);
    // With the list {5, 9}, hero 9 gets the mark and hero 7 loses it. Clearing a mark through Init
    // therefore takes a list that holds other UIDs.
    if (!uidList.empty())
        SetParty(Holds(uidList, hero->UID));
    if (!blockList.empty())
        SetBlock(Holds(blockList, hero->UID));
}

void UnitProfile::InitItemID(std::int32_t unitID)
{
    // A bare ID carries no grade or level, so both are hidden, and the class comes from the table.
    // The party and block marks and the awakening badge stay as they were.
    ShowGrade(std::nullopt);
    ShowClass(BMUnit::GetUnitClass(unitID));
    ShowPart(profile, true);
    ShowPart(level, false);
    ShowPart(debuffUnitIcon, false);
    ShowFace(unitID, -1);
}

void UnitProfile::SetParty(bool on)
{
    ShowPart(partyCheck, on);
}

bool UnitProfile::GetParty() const
{
    // The mark's own object is the state, with no separate flag; a card without that part answers
    // false.
    return partyCheck && partyCheck->IsOn();
}

void UnitProfile::SetBlock(bool bBlock)
{
    ShowPart(blockCheck, bBlock);
    // No material takes the grey off again, so unblocking needs no memory of the former look.
    if (profile)
        profile->SetMaterial(bBlock ? BRLocalData::grayScale() : nullptr);
}

void UnitProfile::ShowGrade(std::optional<EGrade> grade)
{
    ShowBadge(*this, gradeUI, "UnitGradeUI", unitGradeObj, grade, gradeLoad);
}

void UnitProfile::ShowClass(std::optional<EUnitClass> unitClass)
{
    ShowBadge(*this, classUI, "UnitClassUI", unitClassObj, unitClass, classLoad);
}

void UnitProfile::ShowFace(std::int32_t unitID, std::int32_t skinIndex)
{
    if (profile)
        BMUnit::SetUnitProfile(unitID, profile, skinIndex);
    const auto row = BMUnit::ExpectedUnitInfo(unitID);
    // The table row has the last word: a hero without one loses the element icon that Init has
    // just shown.
    ShowPart(type, bool(row));
    if (row && type)
        BMUnit::SetUnitElementIcon(row->ElementID, type);
}

void UnitProfile::ShowAlienDebuff(std::int32_t unitID)
{
    const auto& player = BMUserInfo::State();
    if (player.SelectContents != ContentsType::AlienNomalDungeon && player.SelectContents != ContentsType::AlienSpecialDungeon)
        return;
    // Who has left the boss for a screen without a stage still has him selected.
    if (!BMScene::CurrentArg().As<SAStage>())
        return;
    const auto row = BMUnit::GetUnitInfo(unitID);
    // The icon needs a row for the role and a selected dungeon that weakens that role; otherwise
    // it stays hidden as Init left it.
    if (!row || !BMContents::CheckAlienDungeonDebuff(player.SelectDungeon, row->RoleType))
        return;
    if (debuffUnitImg)
        BMUnit::SetUnitRoleTypeIcon(row->RoleType, debuffUnitImg);
    ShowPart(debuffUnitIcon, true);
}
