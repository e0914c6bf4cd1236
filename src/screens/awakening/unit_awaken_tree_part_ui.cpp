/*
 * Runs a single place in the awakening tree, which is either a grade or a node, as partsType says.
 * Init takes the hero, draws the place through UpdateAwake and asks for a line to each
 * prerequisite. Later hero updates come back through UpdateAwake, which redraws the place and its
 * lines. A press opens the popup that fits the present state. Until unitInfo is set, presses and
 * updates do nothing.
 */
#include "screens/awakening/unit_awaken_tree_part_ui.h"

#include "base/enums/battle/unit_skill_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/awakening.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/heroes.h"
#include "screens/awakening/awaken_parts_look.h"
#include "screens/awakening/skill_tree_profile_line_ui.h"
#include "screens/awakening/unit_skill_tree_profile.h"
#include "widgets/cells/cell_parts.h"

COMPONENT(UnitAwakenTreePartUI)

namespace {

constexpr Color LockedColor{0.5f, 0.5f, 0.5f, 1};

// Arg can be any popup argument with the fields unitInfo and awakenPartsID; its type decides which
// popup opens.
template<class Arg> void ShowPartsPopup(const Ref<BRUnitInfo>& hero, std::int32_t partsID)
{
    const auto arg = Ref<Arg>::Make();
    arg->unitInfo = hero;
    arg->awakenPartsID = partsID;
    BMPopupBox::ShowPopupBox(arg);
}

bool HasSkillInSlot(const BRUnitInfo& hero, const UnitAwakenPartsInfo& parts)
{
    // Passives are kept in a list of their own with their own slot type, so the same slot number
    // means different things in the two lists.
    if (parts.unitSkillType == ToInt(UnitSkillType::PassiveSkill))
        return bool(BMUnit::GetPassiveList(hero).Get(static_cast<PassiveSkillSlot>(parts.skillSlotType)));
    return bool(BMUnit::GetSkillList(hero).Get(static_cast<SkillSlot>(parts.skillSlotType)));
}

} // namespace

void UnitAwakenTreePartUI::Start()
{
    Object()->Get<Button>()->OnPress().Subscribe(this, [this] {
        if (unitInfo)
            partsType == AwakenTreePartType::Grade ? OpenGradePopup() : OpenPartsPopup();
    });
    const auto follow = [this] {
        // The hero is fetched again by UID, because the record held here may be older than the
        // update. If it is no longer found, the last drawing stays.
        if (const auto hero = unitInfo ? BMUserInfo::GetUnitInfo(unitInfo->UID) : nullptr)
            UpdateAwake(hero);
    };
    KeepDrawn(this, follow, GameServer::OnUnitDetailUpdateObservable());
}

void UnitAwakenTreePartUI::Init(Ref<BRUnitInfo> hero, const Nodes& prerequisites)
{
    if (partsType == AwakenTreePartType::Awaken) {
        awakenPartsInfo = BMUnit::GetUnitAwakenPartsInfo(hero->ID, awakenPartsID);
        // Not every hero has a row for this place. Leaving before UpdateAwake means that on a
        // first Init unitInfo stays null, so neither a press nor an update reaches the missing
        // row.
        if (!awakenPartsInfo)
            return Object()->Show(false);
    }
    // Must come before the lines, whose callback reads unitInfo.
    UpdateAwake(std::move(hero));
    for (const auto& prerequisite : prerequisites)
        AddLine(prerequisite);
}

void UnitAwakenTreePartUI::AddLine(Link<UnitAwakenTreePartUI> prerequisite)
{
    // The line is handed over through a callback, so it draws with the hero held at that time. It
    // gets the node's own parent because it copies the node's local position, and goes first among
    // the siblings so that the nodes are drawn over it.
    CellParts::Make("SkillTreeProfileLineUI", Object()->Parent()).Subscribe(this, [this, prerequisite](Link<SceneObject> made) {
        made->MoveToFirst();
        lines.push_back(made->Get<SkillTreeProfileLineUI>());
        lines.back()->Init(this, prerequisite);
        lines.back()->UpdateUI(*unitInfo);
    });
}

void UnitAwakenTreePartUI::UpdateAwake(Ref<BRUnitInfo> hero)
{
    // Set before drawing, since both draw methods and the lines read the hero from here.
    unitInfo = std::move(hero);
    partsType == AwakenTreePartType::Grade ? DrawGrade() : DrawParts();
    for (const auto& line : lines)
        line->UpdateUI(*unitInfo);
}

void UnitAwakenTreePartUI::DrawGrade()
{
    // For a hero of grade 2, places up to 2 show as reached, 3 as open, and 4 and above as locked.
    // The three tests leave no grade out and don't overlap.
    getObj->Show(grade <= unitInfo->Grade);
    openObj->Show(grade == unitInfo->Grade + 1);
    lockObj->Show(grade > unitInfo->Grade + 1);
    if (const auto profile = Object()->GetBelow<UnitSkillTreeProfile>())
        profile->Init(*unitInfo, grade);
}

void UnitAwakenTreePartUI::DrawParts()
{
    SetAwakenPartsIcon(*awakenPartsInfo, iconImg);

    const std::int32_t state = BMUnit::GetAwakenState(*unitInfo, awakenPartsID);
    const BMError error = BMUnit::CheckAwakenLean(*unitInfo, awakenPartsID);
    // Lacking the resource still counts as open: the node is within reach, and its popup can show
    // what is missing.
    const bool isOpen = error == BMError::None || error == BMError::Error_CheckAwakenResource1;
    const bool isBright = isOpen || state == AwakenState::Active;
    // Cover and icon change together. Clearing the material matters as much as setting it, or a
    // node drawn grey before would stay grey after being learned.
    for (const auto& [image, color] : {std::pair(cover, iconBackgroundColor), std::pair(iconImg, iconColor)}) {
        image->SetColor(isBright ? color : LockedColor);
        image->SetMaterial(isBright ? nullptr : BRLocalData::grayScale());
    }
    getObj->Show(state == AwakenState::Active);
    idleObj->Show(state == AwakenState::Idle);
    openObj->Show(isOpen);
    // An idle node also fails to be open, so the state is tested too; otherwise it would show the
    // lock beside its idle mark.
    lockObj->Show(state == AwakenState::NotLearned && !isOpen);
}

void UnitAwakenTreePartUI::OpenGradePopup() const
{
    // A grade already reached has nothing to offer. One beyond the next still opens its popup,
    // which then names the grade that must come first.
    if (unitInfo->Grade >= grade)
        return;
    const auto arg = Ref<PBAwakenGradeUp>::Make();
    arg->unitInfo = unitInfo;
    arg->grade = grade;
    BMPopupBox::ShowPopupBox(arg);
}

void UnitAwakenTreePartUI::OpenPartsPopup() const
{
    // Comes before the choice by kind: an idle node is already learned, so what remains to offer
    // is the switch, whatever its kind.
    if (BMUnit::GetAwakenState(*unitInfo, awakenPartsID) == AwakenState::Idle)
        return ShowPartsPopup<PBAwakenSkillChange>(unitInfo, awakenPartsID);

    using enum AwakenPartsKind;
    // These kinds have popups of their own. Other values leave the switch without a match and are
    // treated as skills below.
    switch (static_cast<AwakenPartsKind>(awakenPartsInfo->popUpBox)) {
    case RewardRelic: return ShowPartsPopup<PBAwakenRewardRelic>(unitInfo, awakenPartsID);
    case Premium: return ShowPartsPopup<PBAwakenPriminumOpen>(unitInfo, awakenPartsID);
    case Relic: return ShowPartsPopup<PBAwakenRelicOpen>(unitInfo, awakenPartsID);
    case MaxTier: return ShowPartsPopup<PBAwakenMaxTierUp>(unitInfo, awakenPartsID);
    case Stat: return ShowPartsPopup<PBAwakenStatUp>(unitInfo, awakenPartsID);
    }
    // A skill already in the node's slot is enhanced; an empty slot means that the node opens a
    // new one.
    if (HasSkillInSlot(*unitInfo, *awakenPartsInfo))
        ShowPartsPopup<PBAwakenSkillEnhance>(unitInfo, awakenPartsID);
    else
        ShowPartsPopup<PBAwakenSkillOpen>(unitInfo, awakenPartsID);
}
