#pragma once

#include "base/enums/battle/unit_team.h"
#include "battle/units/fwd.h"

struct PassiveTargetInfo;

// Who receives a passive. Entries of one type are alternatives, different types must all hold, and no entries select all.
namespace SkillPassiveTarget {

using TargetGroup = std::vector<Ref<PassiveTargetInfo>>;

// `atkUnit` grants the passive, and may be none; `team` is the granting team.
bool SelectsUnit(const TargetGroup& group, const BasePlayUnit* atkUnit, UnitTeam team, const BasePlayUnit& candidate);
bool SelectsTeam(const TargetGroup& group, UnitTeam team, UnitTeam candidate);

} // namespace SkillPassiveTarget
