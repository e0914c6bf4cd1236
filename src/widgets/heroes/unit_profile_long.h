#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/component.h"

class BCTMPro;
class CanvasGroup;
class Image;
class UnitAwakenSlotHelper;
class UnitClassUI;
class UnitGradeUI;
struct BRUnitInfo;

// The tall card of a hero. Template: "common:UnitProfileLong".
class UnitProfileLong : public Component {
public:
    Link<Image> profile;
    Link<Image> ground; // optional: takes the colour of the element
    Link<Image> elementType, roleType;
    Link<BCTMPro> levelText; // optional
    Link<BCTMPro> nameText;
    Link<CanvasGroup> canvasGroup;                // the part that moves in the entrance
    Link<SceneObject> unitGradeObj, unitClassObj; // where the next two are made, unless the template has them
    Link<UnitGradeUI> gradeUI;
    Link<UnitClassUI> classUI;
    Link<UnitAwakenSlotHelper> awakenSlotInfo; // optional; shown on the hero list only
    FIELDS_OF(Component, profile, ground, elementType, roleType, levelText, nameText, canvasGroup, unitGradeObj, unitClassObj,
              gradeUI, classUI, awakenSlotInfo)

    Ref<BRUnitInfo> unitInfo; // a uid of -1 marks a hero that the player doesn't own
    bool select = false;

    void Init(Ref<BRUnitInfo> hero);
    void UpdateUI();
    // Rises and fades in, the later the higher its index in the list.
    void PlayAnimation(std::int32_t index);
    void SetGrayScale(bool on);

protected:
    void Created() override;

private:
    void ShowTableRow();

    Slot gradeLoad, classLoad;
    Tween entrance;
};
