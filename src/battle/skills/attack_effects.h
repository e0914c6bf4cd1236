#pragma once

#include "battle/units/fwd.h"

struct PartUse;

// Effects that hit by the damage formula. Those with a target work on that one.

void AddSkillAttack(const PartUse& use, BasePlayUnit& target);

// EffectPer2 is the true damage, the added critical chance, or the share of HP up to which the hit is surely critical.
void AddSkillTrueDamageAttack(const PartUse& use, BasePlayUnit& target);
void AddSkillAttackCriticalRatio(const PartUse& use, BasePlayUnit& target);
void AddSkillAttackCriticalRatioTargetLowHP(const PartUse& use, BasePlayUnit& target);

// A lone target suffers the added critical chance; and the more targets, the less each suffers.
void AddSkillAttackLoneCritical(const PartUse& use, BasePlayUnit& target);
void AddSkillAttackSplit(const PartUse& use, BasePlayUnit& target);

// Times a number: of the user's fallen allies, the target's burns, the target's debuffs and the user's, these up to `count`.
void AddSkillAttackPerDieAllyUnitCount(const PartUse& use, BasePlayUnit& target);
void AddSkillBurnCountAddDamage(const PartUse& use, BasePlayUnit& target);
void AddSkilDebuffAddDemage(const PartUse& use, BasePlayUnit& target);
void AddSkilMyDebuffCountAddDemage(const PartUse& use, BasePlayUnit& target);

// Times the number of what it erases first: the target's buffs, the user's debuffs, the target's poisons or burns.
void AddSkillEraseBuffAddDamage(const PartUse& use, BasePlayUnit& target);
void AddSkillEraseDebuffAddDamage(const PartUse& use, BasePlayUnit& target);
void AddSkillPoisonExplosion(const PartUse& use, BasePlayUnit& target);
void AddSkillBurnExplosion(const PartUse& use, BasePlayUnit& target);

// Times the user's stacks of a stigma; or the target's, which it then loses.
void AddSkillLuckyCoin(const PartUse& use, BasePlayUnit& target);
void AddSkillStigmaAnger(const PartUse& use, BasePlayUnit& target);
void AddSkillStigmaBlood(const PartUse& use, BasePlayUnit& target);
