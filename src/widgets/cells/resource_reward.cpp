/*
 * Draws a reward cell: icon, grade, overlays and amounts for one resource record, with a tooltip
 * or card detail on touch. The Init overloads end in InitCustomValue, which draws the parts by
 * kind and then the amounts against what the player holds. Parts that the template lacks are
 * loaded when a record first needs them, and their callbacks finish the drawing. Running loads are
 * ended on a redraw, because the same cell may be given another record. iconHelper must be set;
 * most of the other parts are checked before use.
 */
#include "widgets/cells/resource_reward.h"

#include "base/colors.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/possessions/item_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sprites.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/pointer_events.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/collection.h"
#include "framework/popup_args/tooltips.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward_grade_ui.h"
#include "widgets/cells/scene_card_grade_ui.h"
#include "widgets/small/grade_text.h"

COMPONENT(ResourceReward)

namespace {

constexpr std::int32_t CompareText = 56;

// The widths of the cells for which the parts are drawn.
constexpr float BadgeCellWidth = 96;
constexpr float OverlayCellWidth = 128;

ResourceType KindOf(const Ref<BRResourceInfo>& record)
{
    return static_cast<ResourceType>(record ? record->Type1 : -1);
}

} // namespace

// Compares the amount with the player's own holdings. Without a record the cell stays as it is.
void ResourceReward::Init()
{
    if (brResourceInfo)
        InitCustomValue(BMUserInfo::GetResourceValue(brResourceInfo->GetType3Key()));
}

void ResourceReward::Init(EItemType type)
{
    Init();
    // A Type2 of -1 names no particular item, so the slot is passed on for its symbol to stand in.
    // This follows Init, and the helper keeps the slot even if the key arrives later with the
    // badge.
    if (brResourceInfo && brResourceInfo->Type2 == -1)
        iconHelper->SetIconType(type);
}

void ResourceReward::Init(Ref<BRResourceInfo> record)
{
    brResourceInfo = std::move(record);
    Init();
}

Link<ResourceReward> ResourceReward::CopyTo(Link<SceneObject> parent, Ref<BRResourceInfo> record) const
{
    const auto cell = Object()->Copy(parent);
    // The source may be a hidden template, so the copy is switched on explicitly.
    cell->Show(true);
    const auto copy = cell->Get<ResourceReward>();
    copy->Init(std::move(record));
    return copy;
}

// `value` is the amount held, which the record's own Value1 is compared with; it is not the amount
// to show.
void ResourceReward::InitCustomValue(std::int64_t value)
{
    if (!brResourceInfo)
        return;
    // Ended here and not in DrawKind, because DrawKind also runs inside the callback of this very
    // load when the grade badge arrives.
    partLoad.End();
    DrawKind();
    DrawAmounts(value);
}

// Hides the parts that belong to particular kinds first, so that nothing of the previous record
// remains, and then lets the kind show its own.
void ResourceReward::DrawKind()
{
    setIconLoad.End();
    ShowPart(setIcon, false);
    ShowPart(selectBoxIcon, false);
    ShowPart(gradeUI, false);
    ShowPart(sceneCardGradeUI, false);

    switch (KindOf(brResourceInfo)) {
    // Without a badge only its load starts here. When it arrives, DrawKind runs again, finds
    // gradeUI set and takes the other branch.
    case ResourceType::Item: return gradeUI ? DrawItem() : LoadGradeBadge();
    case ResourceType::Artifact:
    case ResourceType::Accessory: return gradeUI ? DrawPiece() : LoadGradeBadge();
    case ResourceType::SceneCard: return DrawSceneCard();
    case ResourceType::SelectBox: return DrawSelectBox();
    default: return DrawPlain();
    }
}

void ResourceReward::DrawItem()
{
    const auto row = BMUnit::GetItemInfo(brResourceInfo->Type2);
    ShowAmounts(true);
    // The picture comes from the row's viewIMG, not from the item's id; without a row, -1 is
    // passed.
    iconHelper->SetIconType(brResourceInfo->Type1, row ? row->viewIMG : -1, brResourceInfo->Type3);
    if (row)
        ShowGrade(row->viewColor, row->viewStar);
}

// Artifacts and accessories are owned piece by piece, and show no amount.
void ResourceReward::DrawPiece()
{
    const auto row = BMUnit::GetItemInfo(brResourceInfo->Type2);
    // With no row there is no grade to show: the badge stays hidden and the icon is looked up by
    // the raw id.
    if (!row)
        return iconHelper->SetIconType(brResourceInfo->Type1, brResourceInfo->Type2, -1);

    ShowGrade(row->itemGrade, 0);
    ShowAmounts(false);
    iconHelper->SetIconType(brResourceInfo->Type1, row->viewIMG, brResourceInfo->Type3);
    // Accessories and material artifacts get no set icon.
    if (KindOf(brResourceInfo) == ResourceType::Artifact && row->itemType != EItemType::MaterialArtifact)
        DrawSetIcon();
}

void ResourceReward::DrawSetIcon()
{
    if (!setIcon) {
        // This load has its own slot, since the method can run inside the callback of partLoad.
        setIconLoad = CellParts::Make("artifactSetIcon", Object()).Subscribe(this, [this](Link<SceneObject> made) {
            setIcon = made;
            ScaleToCell(setIcon, OverlayCellWidth);
            LoadSetIcon();
        });
        return;
    }
    setIcon->Show(true);
    LoadSetIcon();
}

void ResourceReward::LoadSetIcon()
{
    const auto group = setIcon->Get<CanvasGroup>();
    // Invisible until its sprite is there, so that neither an empty image nor the previous set
    // shows meanwhile. If no sprite is found, it stays invisible.
    group->SetAlpha(0);
    setSpriteLoad =
        BMUnit::SetArtifactSetIconImage(brResourceInfo->Type2, setIcon->Get<Image>()).NotNone().Subscribe(this, [group] {
            group->SetAlpha(1);
        });
}

void ResourceReward::DrawSceneCard()
{
    // A card's row keeps the number of its picture in viewStar.
    const auto row = BMUnit::ExpectedItemInfo(brResourceInfo->Type2);
    iconHelper->SetIconType(brResourceInfo->Type1, row ? row->viewStar : -1, brResourceInfo->Type3);
    ShowPart(textCount, false);
    ShowPart(textBigCount, false);
    // Follows the hiding of the texts, but the foot stays on for a scene card even without an
    // amount.
    FitFoot();
    if (!row)
        return;

    // Holds the grade by value, so the callback of a later load doesn't need the row.
    const auto showBadge = [this, grade = static_cast<EGrade>(row->itemGrade)] {
        sceneCardGradeUI->gradeCountText->grade = grade;
        sceneCardGradeUI->Object()->Show(true);
        sceneCardGradeUI->UpdateUI();
    };
    if (sceneCardGradeUI)
        return showBadge();
    partLoad = CellParts::Make("scene_card_gradePf", Object()).Subscribe(this, [this, showBadge](Link<SceneObject> badge) {
        sceneCardGradeUI = badge->Get<SceneCardGradeUI>();
        // Its frame covers the plain one, which lies below the badge of other grades.
        badge->SetSiblingIndex((gradeUI ? gradeUI->Object() : iconHelper->Object())->SiblingIndex() + 1);
        ScaleToCell(badge, BadgeCellWidth);
        showBadge();
    });
}

void ResourceReward::DrawSelectBox()
{
    iconHelper->SetIconType(brResourceInfo->GetType3Key());
    ShowAmounts(true);
    // ShowAmounts has just switched the big count on with the others; a select box goes without
    // it.
    ShowPart(textBigCount, false);
    if (iconHelper->scaleType != ResourceIconScaleType::medium)
        return;

    if (selectBoxIcon)
        return selectBoxIcon->Show(true);
    partLoad = CellParts::Make("selectbox_icon", Object()).Subscribe(this, [this](Link<SceneObject> made) {
        selectBoxIcon = made;
        ScaleToCell(selectBoxIcon, OverlayCellWidth);
    });
}

void ResourceReward::DrawPlain()
{
    iconHelper->SetIconType(brResourceInfo->GetType3Key());
    ShowAmounts(true);
    ShowPart(textConturyPrice, true);
}

void ResourceReward::DrawAmounts(std::int64_t held)
{
    const std::int64_t amount = brResourceInfo->Value1;
    const std::string amountText = BromExtentions::ValueToString(amount);
    // Red only when the amount exceeds what is held: 50 against 30 is red, 50 against 50 is white.
    const Color color = amount > held ? BromExtentions::red_br : BromExtentions::white;

    if (textCompareCount) {
        const std::string heldText = BromExtentions::ValueToString(held);
        // With 30 held and an amount of 50, the text gets 30 and then 50; flipValue turns that
        // into 50 and then 30.
        textCompareCount->SetText(flipValue ? BMString::GetString(CompareText, amountText, heldText)
                                            : BMString::GetString(CompareText, heldText, amountText));
        textCompareCount->SetColor(color);
    }
    for (const auto& label : {textConturyPrice, textCount}) {
        if (label)
            label->SetText(amountText);
        // These labels change colour only with compareWarning, while the comparison text above
        // takes it in any case.
        if (label && compareWarning)
            label->SetColor(color);
    }
    if (textBigCount)
        textBigCount->SetText(amount);
    if (textBigCount && compareWarning)
        textBigCount->SetColor(color);
}

void ResourceReward::LoadGradeBadge()
{
    partLoad = CellParts::Make("resource_reward_gradePf", Object()).Subscribe(this, [this](Link<SceneObject> badge) {
        SetSelectItem(badge);
        // Draws the kind again, now with a badge. The amounts need no second pass, since their
        // texts were set while the badge was loading.
        DrawKind();
    });
}

// Makes `obj` the grade badge of this cell; it must carry a ResourceRewardGradeUI. It joins the
// cell before it is placed, because a sibling index counts within one parent.
void ResourceReward::SetSelectItem(Link<SceneObject> obj)
{
    obj->SetParent(Object());
    gradeUI = obj->Get<ResourceRewardGradeUI>();
    PlaceAfterIcon(obj);
    // A cell 192 wide doubles the letter that was drawn for 96.
    gradeUI->ScaleLetter(Object()->transform.Width() / BadgeCellWidth);
}

// Needs gradeUI, which DrawKind checks before it calls DrawItem or DrawPiece.
void ResourceReward::ShowGrade(std::int32_t grade, std::int32_t level)
{
    gradeUI->Object()->Show(true);
    gradeUI->Init(grade, level);
}

void ResourceReward::ShowAmounts(bool on)
{
    ShowPart(textCount, on);
    ShowPart(textCompareCount, on);
    ShowPart(textBigCount, on);
    FitFoot();
}

// Keeps the icon clear of the foot. It reads whether textCount is on, so call it after the texts
// have been shown or hidden.
void ResourceReward::FitFoot()
{
    if (!foot)
        return;
    foot->Show(KindOf(brResourceInfo) == ResourceType::SceneCard || (textCount && textCount->Object()->IsOn()));
    Transform& icon = iconHelper->Object()->transform;
    const float rim = icon.OffsetMin().x;
    // With a left rim of 6 and a foot 24 high, the bottom offset is 24, or 6 again without the
    // foot. The left offset is written back unchanged, so repeated calls don't shift the icon.
    icon.SetOffsets({rim, foot->IsOn() ? foot->transform.Height() : rim}, icon.OffsetMax());
}

void ResourceReward::PlaceAfterIcon(Link<SceneObject> part)
{
    part->SetSiblingIndex(iconHelper->Object()->SiblingIndex() + 1);
}

void ResourceReward::ScaleToCell(Link<SceneObject> part, float designedWidth)
{
    // A part designed for 128 gets scale 0.5 in a cell 64 wide. The width is read once, so a later
    // resize isn't followed.
    part->transform.SetLocalScale(Object()->transform.Width() / designedWidth);
}

// Makes the frame if there is none yet; the overload with a flag only switches one that exists.
void ResourceReward::SelectItem()
{
    CellParts::ShowOrMake(*this, selectUI, "resource_reward_selectPf", frameLoad);
}

void ResourceReward::SelectItem(bool select)
{
    // Otherwise a frame still loading would appear after the cell was deselected.
    if (!select)
        frameLoad.End();
    ShowPart(selectUI, select);
}

// While the first frame is still loading, this is false.
bool ResourceReward::IsSelected() const
{
    return selectUI && selectUI->IsOn();
}

void ResourceReward::StarMark(bool on)
{
    ShowPart(starMark, on);
}

void ResourceReward::SetTextColor(Color color)
{
    if (textCount)
        textCount->SetColor(color);
}

void ResourceReward::Start()
{
    const auto button = Object()->Get<Button>();
    // A cell without a Button is display only: it opens neither tooltip nor card detail.
    if (!button)
        return;
    const auto pointer = PointerEvents::Of(Object());
    pointer->Downs().Subscribe(this, [this] { OpenTooltip(); });
    pointer->Ups().Subscribe(this, [this] { CloseTooltip(); });
    button->OnPress().Subscribe(this, [this] { OpenSceneCardDetail(); });
}

// A cell that goes away under the finger hears no pointer up.
void ResourceReward::Hidden()
{
    CloseTooltip();
}

void ResourceReward::OpenTooltip()
{
    const ResourceType kind = KindOf(brResourceInfo);
    // Items, accessories and scene cards open no tooltip; artifacts do. The record is tested
    // itself, since KindOf turns a missing one into -1, which none of the kinds here would catch.
    if (!brResourceInfo || kind == ResourceType::Item || kind == ResourceType::Accessory || kind == ResourceType::SceneCard)
        return;
    const auto point = CellParts::ScreenPointOf(*Object());
    if (!point)
        return;

    // Closes the one before, as uid can remember only a single popup.
    CloseTooltip();
    const auto tooltip = Ref<PBToolTip>::Make();
    tooltip->brResourceInfo = brResourceInfo;
    tooltip->position = *point;
    uid = BMPopupBox::ShowPopupBox(tooltip, {.hasOverlay = false});
}

void ResourceReward::CloseTooltip()
{
    // uid returns to -1 in the same step, so Hidden after a pointer up doesn't send the old id
    // again.
    BMPopupBox::ClosePopupBox(std::exchange(uid, -1));
}

void ResourceReward::OpenSceneCardDetail()
{
    if (KindOf(brResourceInfo) != ResourceType::SceneCard)
        return;
    const auto detail = Ref<PBCollectionSceneCardDetail>::Make();
    // The reward gives just the card's id, so a new record is built for the popup, with UID and
    // skill grade set to 1.
    detail->sceneCard = Ref<BRSceneCard>::Make(BRSceneCard{.UID = 1, .ID = brResourceInfo->Type2, .SkillGrade = 1});
    BMPopupBox::ShowPopupBox(detail);
}
