#pragma once

#include "base/enums/battle/unit_team.h"
#include "base/enums/heroes/element_type.h"
#include "battle/scene/bars/ingame_buff_scroll_view_item.h"

class BasePlayUnit;
class BuffIconHelper;
class Button;
class CanvasGroup;
class Label;
struct MultiPlayUnitChangeInfo;

// An object that is shown for one team only.
struct UnitInfoTeamImage {
    UnitTeam team = UnitTeam::Team1p;
    Link<SceneObject> img;

    FIELDS(team, img)

    static void ShowOnly(const std::vector<UnitInfoTeamImage>& markers, UnitTeam team);
};

// One point of SP.
class UnitInfoUISP : public Component {
public:
    Link<SceneObject> spBack, sp;
    FIELDS_OF(Component, spBack, sp)

    std::int32_t spValue = 0; // which point it is, from 0

    void SetSP(std::int32_t value) { sp->Show(spValue < value); }
};

// Where a unit is touched. Template: "common:UnitEnermyTargetUI".
class UnitTargetUI : public Component {
public:
    Link<Button> btnInfo;
    FIELDS_OF(Component, btnInfo)
};

// The bar above a unit: HP, SP, level and buffs. Templates: "common:UnitInfoUI_ally" and "common:UnitInfoUI_enermy".
class UnitInfoUI : public Component {
public:
    Link<SceneObject> buffParent;
    Link<BuffIconHelper> BuffIcon;
    Link<Image> unitHpBar, unitHpBarBack;
    Link<UnitInfoUISP> unitSp;
    std::vector<UnitInfoTeamImage> teamImg;
    Link<Label> unitLevel;
    // Optional: a panel that describes the buffs, and the buttons that fold it out and in. See "common:BuffGuide".
    Link<Button> buffInfoBtn, buffInfoBtn2;
    Link<CanvasGroup> buffInfoCanvasGroup;
    Link<SceneObject> buffInfoParent;
    Link<IngameBuffScrollViewItem> BuffInfo;
    FIELDS_OF(Component, buffParent, BuffIcon, unitHpBar, unitHpBarBack, unitSp, teamImg, unitLevel, buffInfoBtn, buffInfoBtn2,
              buffInfoCanvasGroup, buffInfoParent, BuffInfo)

    std::vector<Link<UnitInfoUISP>> spList;
    std::vector<Link<BuffIconHelper>> buffIconList;

    // Shows the unit's HP, SP and buffs as they are played, from now on.
    void Follow(Link<const BasePlayUnit> followed);
    // For what changes a unit outside the steps.
    void ShowUnit();

    void SetTeam(UnitTeam team) { UnitInfoTeamImage::ShowOnly(teamImg, team); }
    void SetUseSP(std::int32_t maxSp);
    void SetHPBar(float hpPer);
    virtual void SetHPBarText(double hp, double hpMax);
    void SetSP(std::int32_t sp);
    virtual void SetLevel(std::int32_t level, ElementType elementType);
    virtual void SetBossSpecialSkillTurn(std::int32_t /*turn*/) {}

    // A buff that has its icon already is refreshed.
    void BuffAdd(const Ref<UnitBuff>& buff);
    // Refreshes the icons, and drops those whose buffs are gone.
    void UpdateBuff();
    bool CheckBuff(std::int32_t uidBuff) const;

protected:
    void Start() override;

private:
    void ShowHP();

    Link<const BasePlayUnit> unit;
    Ref<const MultiPlayUnitChangeInfo> newestDelta;
    double shownHP = -1;
    BuffRows buffInfoList;
};
