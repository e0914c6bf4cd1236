#pragma once

#include "base/enums/battle/passive_effect_type.h"
#include "base/enums/battle/unit_passive_check_time.h"
#include "battle/units/fwd.h"

struct PassiveGroupTargetEffectInfo;

// The passives that a unit holds. Each `delta` is that unit's. Under a PassiveLock only those that ignore it answer.

void AddPassive(BasePlayUnit& unit, const PassiveGroupTargetEffectInfo& row, std::int32_t effectStringID = -1,
                bool effectStringGreen = false);

// The sum of their values of that type; without those of the team.
float GetPassivePer(const BasePlayUnit& unit, PassiveEffectType type, const BasePlayUnit* target = nullptr,
                    UnitPassiveCheckTime time = UnitPassiveCheckTime::Passive_All);
// Draws once, whatever the unit holds, and answers whether one of them has that effect by this draw.
bool IsPassive(const BasePlayUnit& unit, PassiveEffectType type, const BasePlayUnit* target = nullptr);

// The sum, at the price of one use of every passive that holds now.
float GetPassivePerUseCount(BasePlayUnit& unit, PassiveEffectType type, MultiPlayUnitChangeInfo& delta);
// Counts one use of those that have that effect.
void PassiveUseCount(BasePlayUnit& unit, PassiveEffectType type, MultiPlayUnitChangeInfo& delta);

// These note every passive in the delta: as it is, or after setting back its uses of this step, of this turn, or all.
void PassiveSyncCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta);
void PassiveInitChainCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta);
void PassiveInitTurnCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta);
void PassiveInitCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta);

// Fires the skills of that moment. Without `effect`, those that aren't immediate wait in `actions` for SkillNextPartCalc.
void EffectPassiveSkillCalc(BasePlayUnit& unit, UnitPassiveCheckTime time, Link<BasePlayUnit> attackUnit,
                            Link<BasePlayUnit> deffenceUnit, MultiPlayUnitChangeInfo& delta, SkillActions& actions, bool effect);
