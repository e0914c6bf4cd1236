#pragma once

#include "base/enums/heroes/e_unit_ability_type.h"
#include "battle/units/fwd.h"

// A unit's stats, summed from its abilities, passives and buffs whenever they are read.

// The ability with the passives of the unit and of its team, within its limits; without buffs.
double GetTotalPassiveAbility(const BasePlayUnit& unit, EUnitAbilityType type, const BasePlayUnit* target = nullptr);

// Every reading counts as an attack in the unit's statistics, so only the rules may ask.
float GetAttackAP(BasePlayUnit& unit, const BasePlayUnit* target = nullptr);

float GetArmor(const BasePlayUnit& unit);
float GetSpeed(const BasePlayUnit& unit);
float GetSkillDamage(const BasePlayUnit& unit);
float GetPrecision(const BasePlayUnit& unit);
float GetBlock(const BasePlayUnit& unit);
float GetBlockEffect(const BasePlayUnit& unit);
float GetCriticalRatio(const BasePlayUnit& unit);
float GetCriticalBaseDamage(const BasePlayUnit& unit);
float GetCriticalDamage(const BasePlayUnit& unit);
float GetArmorBreak(const BasePlayUnit& unit);
float GetCCImmune(const BasePlayUnit& unit);
float GetCCImmunePrecision(const BasePlayUnit& unit);
float GetDamageReduction(const BasePlayUnit& unit);
float GetCountAttack(const BasePlayUnit& unit);
float GetBlockCountAttack(const BasePlayUnit& unit);

// One of the abilities from TargetAP_Ratio_RoleplayType0 on, which no buff changes: against a role, a boss, a hero, an element.
float GetRatioAbility(const BasePlayUnit& unit, EUnitAbilityType type);

// The unit's defences against an attacker, who may be none.
float GetAttackCCImmune(const BasePlayUnit& unit, const BasePlayUnit* atkUnit);
float GetAttackDamageReduction(const BasePlayUnit& unit, const BasePlayUnit* atkUnit);

// How many units of its team have fallen; 0 in a preview.
std::int32_t GetDieAllyUnitCount(const BasePlayUnit& unit);
// Whether its team has a living unit in another place.
bool HasLivingTeamMate(const BasePlayUnit& unit);
