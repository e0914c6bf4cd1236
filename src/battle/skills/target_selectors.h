#pragma once

#include "base/enums/battle/unit_skill_target_type.h"
#include "battle/units/fwd.h"

struct SkillUse;

// Whether the type has a rule; one that has none is logged.
bool HasSelector(UnitSkillTargetType type);

// The targets out of the candidates, in the order in which effects reach them.
UnitList GetTarget(UnitSkillTargetType type, const SkillUse& use, const UnitList& candidates);
