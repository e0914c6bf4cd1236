#pragma once

#include "base/enums/battle/unit_skill_type.h"
#include "engine/scene/scene_object.h"

class BCTMPro;
class Image;
class Label;

// One skill as a row. Every label is optional. Template: "common:SkillLine".
class SkillDescUI : public Component {
public:
    Link<Image> icon;
    Link<BCTMPro> strType;
    Link<Label> strTitle, strDesc;
    Link<BCTMPro> leveleText;
    FIELDS_OF(Component, icon, strType, strTitle, strDesc, leveleText)

    std::int32_t skillID = 0;
    std::int32_t skillLevel = 1;
    std::int32_t nameID = 0;
    std::int32_t descID = 0;
    std::string typeString;

    // `index` numbers a chain skill, from 1. A skill without a table row leaves icon and texts as they are.
    void UpdateUI(UnitSkillType type, std::int32_t index, std::int32_t SkillID, std::int32_t level);
};
