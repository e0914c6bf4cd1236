#pragma once

#include "base/enums/battle/unit_buff_type.h"
#include "battle/units/fwd.h"

struct PartUse;

// Effects that give buffs, or work on those that units hold. Those with a target work on that one.

struct BuffTerms {
    float addPer = 0; // adds to the effect's chance
    float count = 1;  // multiplies the buff's value
};
inline constexpr BuffTerms Surely{.addPer = 1};

// Gives a buff by the effect's chance; a failure is shown over the target.
void AddSkillBuff(const PartUse& use, BasePlayUnit& target, UnitBuffType type, BuffTerms terms = {});
// The user gets a DamageTransfer to the target.
void TakeTargetAsGuardian(const PartUse& use, BasePlayUnit& target);
// An attack buff of 20 to 49 % of the value, and one of the value for each critical hit of this skill.
void AddRandomAttackRatio(const PartUse& use, BasePlayUnit& target);
void AddAttackRatioPerCritical(const PartUse& use);
void PoisonSurelyWhileBuffed(const PartUse& use);
// Draws one type for all targets.
void GiveOneOf(const PartUse& use, std::span<const UnitBuffType> types);
// Draws a target `count` times, who surely gets the buff.
void Scatter(const PartUse& use, UnitBuffType type);

// These take `turn` turns from buffs and from debuffs, and add them to debuffs and to damages over time, once in their life.
void AddSkilBuffDelTurn(const PartUse& use, BasePlayUnit& target);
void AddSkilDebuffDelTurn(const PartUse& use, BasePlayUnit& target);
void AddSkilDebuffAdd(const PartUse& use, BasePlayUnit& target);
void AddSkilDotDamageAdd(const PartUse& use, BasePlayUnit& target);

// Erases `count` of these buffs of the target, each by a draw; or all, for -1 or when they are no more. Answers how many.
std::int32_t EraseSome(const PartUse& use, BasePlayUnit& target, BuffList buffs);
void AddSkillEraseBuff(const PartUse& use, BasePlayUnit& target);
void AddSkillEraseDebuff(const PartUse& use, BasePlayUnit& target);

// Copies: `count` buffs of the targets to the user; one of the user's to all targets; a damage over time of each target to
// itself.
void AddSkillCopyBuff(const PartUse& use);
void AddSkillCopyBuffTarget(const PartUse& use);
void AddSkillCopyDebuff(const PartUse& use);
// Moves `count` debuffs from the targets to the user.
void AddSkillAsorptionDebuff(const PartUse& use);
