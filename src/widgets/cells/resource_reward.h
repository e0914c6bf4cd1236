#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/core/color.h"
#include "engine/scene/component.h"

class BCTMPro;
class Label;
class ResourceIconHelper;
class ResourceRewardGradeUI;
class SceneCardGradeUI;
struct BRResourceInfo;

// The cell that shows an amount of anything: a reward, a cost, a stock. Assign the record, then call Init.
// With a button on its object it shows a tooltip while it is pressed. Its templates in the pack "common":
// "resource_reward" (a square of 96) and "resource_pill" (icon and amount in a row, for prices).
class ResourceReward : public Component {
public:
    Ref<BRResourceInfo> brResourceInfo;

    Link<ResourceIconHelper> iconHelper;
    // All of these are optional. The frame and the badges are made when they are first needed.
    Link<SceneObject> selectUI;
    Link<ResourceRewardGradeUI> gradeUI;
    Link<SceneCardGradeUI> sceneCardGradeUI;
    Link<SceneObject> starMark;
    Link<Label> textCount;
    Link<SceneObject> foot;       // the ground of textCount, for which the icon makes room
    Link<Label> textConturyPrice; // the amount as a price
    Link<Label> textCompareCount; // needed and held
    Link<BCTMPro> textBigCount;   // the amount in the label's own format
    bool flipValue = true;        // the compare text names the needed amount first
    bool compareWarning = false;  // the amounts turn red when more is needed than held

    // Draws the record, compared with what the player holds of it.
    void Init();
    // The same; an empty equipment slot shows the symbol of its kind.
    void Init(EItemType type);
    // The same, compared with `value`.
    void InitCustomValue(std::int64_t value);
    // Assigns and draws.
    void Init(Ref<BRResourceInfo> record);
    // A copy of this cell, as the last child of `parent`, on show with that record. The cell itself may be hidden.
    Link<ResourceReward> CopyTo(Link<SceneObject> parent, Ref<BRResourceInfo> record) const;

    void SelectItem();
    // Unlike the form above, this never makes the frame.
    void SelectItem(bool select);
    void DeselectItem() { SelectItem(false); }
    bool IsSelected() const;

    void StarMark(bool on);
    void SetTextColor(Color color);

    // Takes an object with a ResourceRewardGradeUI as its grade badge.
    void SetSelectItem(Link<SceneObject> obj);

protected:
    void Start() override;
    void Hidden() override;

private:
    void DrawKind();
    void DrawItem();
    void DrawPiece();
    void DrawSceneCard();
    void DrawSetIcon();
    void LoadSetIcon();
    void DrawSelectBox();
    void DrawPlain();
    void DrawAmounts(std::int64_t held);
    void LoadGradeBadge();
    void ShowGrade(std::int32_t grade, std::int32_t level);
    void ShowAmounts(bool on);
    void FitFoot();
    void PlaceAfterIcon(Link<SceneObject> part);
    void ScaleToCell(Link<SceneObject> part, float designedWidth);
    void OpenTooltip();
    void CloseTooltip();
    void OpenSceneCardDetail();

    Link<SceneObject> setIcon, selectBoxIcon;
    FIELDS_OF(Component, iconHelper, selectUI, gradeUI, sceneCardGradeUI, starMark, textCount, foot, textConturyPrice,
              textCompareCount, textBigCount, flipValue, compareWarning, setIcon, selectBoxIcon)

    std::int32_t uid = -1; // of its tooltip
    Slot partLoad;         // of what the record on show still lacks
    Slot setIconLoad, setSpriteLoad, frameLoad;
};
