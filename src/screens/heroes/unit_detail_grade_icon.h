#pragma once

#include "engine/scene/component.h"

class Image;
struct BRUnitInfo;

// A hero's tiers: a slot for each that he can reach, and in it an icon of his grade once he has.
class UnitDetailGradeIcon : public Component {
public:
    bool custom = false; // there are `customValue` slots, whoever the hero is
    std::int32_t customValue = 0;
    std::vector<Link<SceneObject>> gradeBack;
    std::vector<Link<Image>> gradeIcon;
    FIELDS_OF(Component, custom, customValue, gradeBack, gradeIcon)

    Ref<BRUnitInfo> unitInfo; // nothing is drawn without one

    void UpdateUI();

protected:
    void Created() override { UpdateUI(); }
};
