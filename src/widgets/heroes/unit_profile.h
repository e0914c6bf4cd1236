#pragma once

#include "base/enums/heroes/e_grade.h"
#include "base/enums/heroes/e_unit_class.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;
class UnitAwakenSlotHelper;
class UnitClassUI;
class UnitGradeUI;
struct BRUnitInfo;

// The small square card of a hero. Every part is optional. Templates: "common:unit_profile" and "common:unit_profile_Equip".
class UnitProfile : public Component {
public:
    Link<Image> profile;
    Link<Image> type; // the element
    Link<BCTMPro> level;
    Link<SceneObject> partyCheck, blockCheck;
    Link<SceneObject> moveObject;     // what a locked place hides of its card
    Link<SceneObject> debuffUnitIcon; // the hero's role is weakened in the chosen alien dungeon
    Link<Image> debuffUnitImg;
    Link<SceneObject> unitGradeObj, unitClassObj; // where the next two are made, unless the template has them
    Link<UnitGradeUI> gradeUI;
    Link<UnitClassUI> classUI;
    Link<UnitAwakenSlotHelper> awakenSlotInfo;
    FIELDS_OF(Component, profile, type, level, partyCheck, blockCheck, moveObject, debuffUnitIcon, debuffUnitImg, unitGradeObj,
              unitClassObj, gradeUI, classUI, awakenSlotInfo)

    Ref<BRUnitInfo> info;                  // none on an empty card
    Subject<Ref<BRUnitInfo>> onChangeUnit; // each time it shows a hero

    // None empties the card. An empty list leaves its mark as it is.
    void Init(Ref<BRUnitInfo> hero, const std::vector<std::int64_t>& uidList = {},
              const std::vector<std::int64_t>& blockList = {});
    // Shows a hero that the player need not own; `info` stays.
    void InitItemID(std::int32_t unitID);

    void SetParty(bool on);
    bool GetParty() const;
    // Also greys the portrait.
    void SetBlock(bool bBlock);

private:
    // None hides the badge.
    void ShowGrade(std::optional<EGrade> grade);
    void ShowClass(std::optional<EUnitClass> unitClass);
    void ShowFace(std::int32_t unitID, std::int32_t skinIndex);
    void ShowAlienDebuff(std::int32_t unitID);

    Slot gradeLoad, classLoad;
};
