#pragma once

#include "base/enums/battle/unit_skill_part_type.h"

struct PartUse;

// Whether the type has a rule; one that has none is logged.
bool HasEffect(UnitSkillPartType type);

// Runs the effect on its targets.
void SkillEndActionPart(const PartUse& use);
