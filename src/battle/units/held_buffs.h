#pragma once

#include "base/enums/battle/unit_buff_type.h"
#include "battle/units/fwd.h"

// The buffs that a unit holds. Each `delta` is that unit's.

// The first that fits, or none.
Ref<UnitBuff> GetBuff(const BasePlayUnit& unit, UnitBuffType type);
Ref<UnitBuff> GetBuffUID(const BasePlayUnit& unit, std::int32_t uidBuff);
bool ContainsBuff(const BasePlayUnit& unit, UnitBuffType type);
// Whether a buff keeps it from acting.
bool ContainsCCBuff(const BasePlayUnit& unit);
// Who has provoked it and still lives, or none.
Link<BasePlayUnit> GetProvoker(const BasePlayUnit& unit);

// Sums over the buffs of a type: their first values, their second values, their stacks, and the buffs themselves.
float GetBuffEffectPer(const BasePlayUnit& unit, UnitBuffType type);
float GetBuffEffectPer2(const BasePlayUnit& unit, UnitBuffType type);
float GetBuffCount(const BasePlayUnit& unit, UnitBuffType type);
std::int32_t GetBuffObjectCount(const BasePlayUnit& unit, UnitBuffType type);
BuffList GetBuffList(const BasePlayUnit& unit, UnitBuffType type);

// Those that skills can count, copy and remove: no stigmas, and nothing absolute.
BuffList GetBuffList(const BasePlayUnit& unit);
BuffList GetDebuffList(const BasePlayUnit& unit);
std::int32_t GetBuffStateCount(const BasePlayUnit& unit);
std::int32_t GetDebuffStateCount(const BasePlayUnit& unit);
// One of its damages over time, by a draw; none, and no draw, when it has none.
Ref<UnitBuff> GetRandDotDamage(const BasePlayUnit& unit);

// Puts a new buff on the unit, or merges it with one of the same type and group.
void AddBuffCalc(BasePlayUnit& unit, const Ref<UnitBuff>& buff, MultiPlayUnitChangeInfo& delta, SkillActions& actions);

void EraseBuff(BasePlayUnit& unit, const UnitBuff& buff, MultiPlayUnitChangeInfo& delta);
// For playing a delta. The id is remembered even when its buff has not arrived yet.
void EraseBuff(BasePlayUnit& unit, std::int32_t uidBuff);
// Whether a buff of that id has been erased from the unit.
bool IsErasedBuff(const BasePlayUnit& unit, std::int32_t uidBuff);

// These erase all of a type, of GetBuffList and of GetDebuffList, and answer how many those were.
std::int32_t ClearBuffCount(BasePlayUnit& unit, UnitBuffType type, MultiPlayUnitChangeInfo& delta);
std::int32_t ClearBuffCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta);
std::int32_t ClearDebuffCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta);
// All buffs but Zombie, and all buffs.
void EndZombieBuff(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta);
void EndSealSoulBuff(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta);

// Spends one use of the buff, and erases it after its last.
void UseBuff(BasePlayUnit& unit, UnitBuff& buff, MultiPlayUnitChangeInfo& delta);

// Ageing: after the unit's own action; and at the end of a turn, first the soul seals and then all others.
void TickBuff(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta, SkillActions& actions);
void TurnBuffSealSoul(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta, SkillActions& actions);
void TurnBuff(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta, SkillActions& actions);
