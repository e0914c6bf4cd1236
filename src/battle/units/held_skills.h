#pragma once

#include "base/enums/battle/skill_slot.h"
#include "battle/units/fwd.h"

// The skills in a unit's slots.

// Builds the skills of its skillList. A special skill gives it room for SP.
void SetSkillSlot(BasePlayUnit& unit);
// One slot; nothing happens for a skill that the table lacks.
void SetSkillSlot(BasePlayUnit& unit, std::int32_t skillID, SkillSlot slot, std::int32_t skinIndex);
// The packs with the effects that its skills show, each once.
std::vector<std::string> GetSkillPreloadList(const BasePlayUnit& unit);

// None, and -1, for an empty slot.
Ref<UnitSkillCalc> GetSkillInfo(const BasePlayUnit& unit, SkillSlot slot);
std::int32_t GetSkillID(const BasePlayUnit& unit, SkillSlot slot);

bool CheckSkillOff(const BasePlayUnit& unit, SkillSlot slot);
// Whether it has a special skill and full SP; and whether that skill is switched on too.
bool CheckCooltimeSpecialSkill(const BasePlayUnit& unit);
bool CheckUseSpecialChain(const BasePlayUnit& unit);
