#pragma once

#include "engine/flow/tween.h"
#include "widgets/heroes/hero_slots_ui.h"

class SelectEquipSet;
class UnitInfoDependecy;
struct TutorialEvent;

// What the hero of a detail screen wears, in slots that fan out around him, and the buttons for whole sets.
// The slots and the two faces of their toggle have one parent and one anchor.
class UnitDetailWeaponInfo : public HeroSlotsUI {
public:
    Link<UnitInfoDependecy> dependencyScript;
    Link<Button> autoBtn, loadSetBtn, saveSetBtn;
    Link<SelectEquipSet> equipSet;
    Link<Button> slotOnBtn, slotOffBtn; // the first faces while the slots are out
    float slotAnimationTime = 0.5f;
    FIELDS_OF(HeroSlotsUI, dependencyScript, autoBtn, loadSetBtn, saveSetBtn, equipSet, slotOnBtn, slotOffBtn, slotAnimationTime)

    // For the tutorial: the list to fill that slot from.
    void ShowEquipPopupbox(EItemType itemType, bool isTutorial, Ref<TutorialEvent> eventItem);

protected:
    void Start() override;

private:
    void SetUIBtnEvent();
    void Unfold();
    void Fold();
    void Flip(Link<SceneObject> from, Link<SceneObject> to);

    std::vector<Vec2> slotPositions; // where they rest
    Tween fanning, slotOnOffAni;
};
