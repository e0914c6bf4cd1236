#pragma once

#include "battle/units/fwd.h"

struct PartUse;

// Effects that change HP by an amount, past the damage formula; and those on SP and mana. Those with a target work on that one.

// A hit of that size, which counts as an attack of the user.
void AttackerValueDamage(const PartUse& use, BasePlayUnit& target, float damage);

// Hits by a share of the user's attack, and of its maximum, lost and present HP.
void AttackerAPPerDamage(const PartUse& use, BasePlayUnit& target);
void AttackerMaxHPPerDamage(const PartUse& use, BasePlayUnit& target);
void AttackerDamagedCurrentHPPerDamage(const PartUse& use, BasePlayUnit& target);
void AttackerCurrentHPPerDamage(const PartUse& use, BasePlayUnit& target);
// Hits by a share of the target's maximum HP, of its lost HP, and of its maximum for each buff erased. EffectPer2 sets a cap.
void TargetMaxHPPerDamage(const PartUse& use, BasePlayUnit& target);
void TargetCurrentHPPerDamage(const PartUse& use, BasePlayUnit& target);
void AddSkillEraseBuffAddHPPerDamage(const PartUse& use, BasePlayUnit& target);
// Hits by a share of what the user has been healed in this group; the second heals it up to a share of its HP first.
void DamageByOwnHeal(const PartUse& use);
void HealAndDamage(const PartUse& use);
// The targets lose a share of the user's HP. With the second, the user then loses all but 1.
void ReduceByOwnHP(const PartUse& use);
void Sacrifice(const PartUse& use);

// Heals the user by a share of the effect's last hit: always, or when the target has suffered a critical one.
void AddVampire(const PartUse& use, BasePlayUnit& target);
void AddCriticalVampire(const PartUse& use, BasePlayUnit& target);

// Heals by a share of the user's attack, its maximum HP, the damage it has dealt by maximum HP, and the damage it has taken.
void AddSkillHeal(const PartUse& use, BasePlayUnit& target);
void AddSkillHPPerHeal(const PartUse& use, BasePlayUnit& target);
void AddSkillTargetMaxHPPerDamagePerHeal(const PartUse& use, BasePlayUnit& target);
void AddSkillGetDamagePerHeal(const PartUse& use, BasePlayUnit& target);
// Heals the user by EffectPer2 of its maximum HP.
void AddSkillAttackUnitHPPerHeal(const PartUse& use, BasePlayUnit& target);
// Erases debuffs, and heals a share of the target's maximum HP for each.
void AddSkillEraseDebuffHeal(const PartUse& use, BasePlayUnit& target);

// The target lives with 1 HP; the chance only decides its heal.
void Resurrect(const PartUse& use, BasePlayUnit& target);
// Seals the targets' souls. A user that stands alone kills them instead.
void SealSouls(const PartUse& use);

void AddSkillSP(const PartUse& use, BasePlayUnit& target);
// For the user's team by EffectPer, with one draw whatever the chance; and for the target's team by EffectPer2.
void AddOwnMana(const PartUse& use);
void AddTargetMana(const PartUse& use, BasePlayUnit& target);
