/*
 * Declares a component that fills one set of icons and text fields from a unit's info, a skill
 * slot and that slot's own info. setTip is the entry; the two private methods take plain ids and
 * values, so they need no unit record.
 */
#pragma once

#include "base/enums/battle/skill_slot.h"
#include "engine/scene/scene_object.h"

class BCTMPro;
class Image;
struct BRUnitInfo;
struct UnitSkillSlotInfo;

// Tells what a skill does, while its block or icon is held. Template: "common:SkillTip".
class PlayControlPannelSkillTip : public Component {
public:
    Link<Image> skillIcon, unitIcon, elementIcon, elementFrame, slotFrame;
    Link<BCTMPro> chainSlot, skillName, level, desc;
    FIELDS_OF(Component, skillIcon, unitIcon, elementIcon, elementFrame, slotFrame, chainSlot, skillName, level, desc)

    void setTip(const BRUnitInfo& unitInfo, SkillSlot slot, const UnitSkillSlotInfo& skillSlot);

private:
    void ShowUnit(std::int32_t unitID);
    void ShowSkill(std::int32_t number, Color color, std::int32_t nameID, std::int32_t descID);
};
