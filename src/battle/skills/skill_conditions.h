#pragma once

#include "battle/units/fwd.h"

struct UnitSkillPartData;

// Whether an effect's condition on its user holds, and that on one of its targets. An unknown condition never does.
bool CheckUnitSkillAtkCondition(const BasePlayUnit& user, const UnitSkillPartData& part);
// The conditions on elements draw.
bool CheckUnitSkillDefCondition(BasePlayUnit& target, const UnitSkillPartData& part, BasePlayUnit& user);
