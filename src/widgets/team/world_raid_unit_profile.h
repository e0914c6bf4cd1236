#pragma once

#include "engine/core/color.h"
#include "engine/scene/component.h"

class BCTMPro;
class DungeonSearchUnitCanvas;
class Image;
class UnitClassUI;
class UnitGradeUI;
struct BRUnitInfo;

// A hero of a raid's party: the battle figure on a stand of its player's colour, over level and power.
class WorldRaidUnitProfile : public Component {
public:
    Link<DungeonSearchUnitCanvas> unit;
    Link<BCTMPro> powerText, levelText;
    Link<Image> blockImage;                       // takes the player's colour
    Link<SceneObject> unitGradeObj, unitClassObj; // where the next two are made, unless the template has them
    Link<UnitGradeUI> gradeUI;
    Link<UnitClassUI> classUI;
    FIELDS_OF(Component, unit, powerText, levelText, blockImage, unitGradeObj, unitClassObj, gradeUI, classUI)

    // A figure that is there already goes on moving.
    void Init(const Ref<BRUnitInfo>& hero, Color colour);

private:
    std::pair<std::int32_t, std::string> shownLook; // the skin of the figure, and what it wears
    Slot gradeLoad, classLoad;
};
