#pragma once

#include "base/enums/battle/unit_team.h"
#include "battle/units/fwd.h"

struct PassiveTargetInfo;

// Who receives a passive. Entries of one type are alternatives, different types must all hold, and no entries select all.
namespace SkillPassiveTarget {

using TargetGroup = std::vector<Ref<PassiveTargetInfo>>;

bool SelectsUnit(const TargetGroup& group, const BasePlayUnit& giver, const BasePlayUnit& candidate);
// `team` is the giver's.
bool SelectsTeam(const TargetGroup& group, UnitTeam team, UnitTeam candidate);

} // namespace SkillPassiveTarget
