#pragma once

#include "battle/skills/unit_skill_calc.h"
#include "battle/steps/play_skill_action.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/chance.h"

// One effect of a skill as it runs on one group of targets.
struct PartUse {
    UnitPartSkill& part;
    BasePlayUnit& user;
    UnitList targets;                   // those that meet its condition; one that dies stays among them
    MultiPlayUnitChangeInfo& userDelta; // of the action; it is played before the group
    PlayTargetSkillPart& group;
    SkillActions& actions;

    // A unit's delta in the group, which is played at the hit.
    MultiPlayUnitChangeInfo& DeltaOf(const BasePlayUnit& unit) const { return group.GetUnitTarget(unit); }
    // The effect's chance; each asking is a new try.
    bool Passes() const { return PassesChance(part.targetPer); }
};
