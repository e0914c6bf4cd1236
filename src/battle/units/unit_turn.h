#pragma once

#include "base/enums/battle/skill_slot.h"
#include "battle/units/fwd.h"

struct NextPlayChainSync;

// The unit acts with the skill of a slot, unless it is dead or under control. The step's nextPlayChainUnit must be made.
void RM_StartTurn(BasePlayUnit& unit, const UnitList& all, SkillSlot slot, NextPlayChainSync& syncInfo);

// Lets a unit that has just been attacked strike back. True when it did. `attackDelta` is the attacker's.
bool TargetCounterAttack(BasePlayUnit& unit, BasePlayUnit& currentUnit, MultiPlayUnitChangeInfo& attackDelta,
                         SkillActions& actions);
