#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class Image;
class UnitClassUI;
class UnitGradeUI;
struct BRUnitInfo;
struct RequestUnitSlot;

// A place for one hero of a request: what it asks of him, and who has been chosen.
class RequestUnitSelect : public Component {
public:
    Link<Image> unitTypeImage; // the one hero who is asked for
    Link<Image> unitElementTypeIcon;
    Link<Image> profile; // the chosen one
    Link<SceneObject> unitGradeObj, unitClassObj;
    FIELDS_OF(Component, unitTypeImage, unitElementTypeIcon, profile, unitGradeObj, unitClassObj)

    Ref<const RequestUnitSlot> slotInfo;
    Ref<BRUnitInfo> selectUnit;

    void Init(Ref<const RequestUnitSlot> slot);
    // None empties the place.
    void Select(Ref<BRUnitInfo> hero);

private:
    Link<UnitGradeUI> gradeUI;
    Link<UnitClassUI> classUI;
    Slot gradeLoad, classLoad;
};
