/*
 * Decides what a held buff does to its holder just before it loses a turn or a tick, and how the
 * value of some buffs is scaled. BuffRowOf finds the row by the class name of the buff's type. The
 * row's turn check gets a BuffTurn and changes the holder's HP, kills it or changes the buff
 * itself, passing on the holder's delta so that the step can tell of it.
 */
#include "battle/units/buff_rows.h"

#include "battle/core/battle.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_stats.h"
#include "data/player/br_local_data.h"
#include "data/rules/heroes/buffs.h"

namespace {

constexpr float TestersBurnDamage = 300'000'000;
constexpr float AbsorptionFading = 0.1f;
constexpr float LeastAbsorption = 0.1f;
constexpr double HPAfterSelfForget = 0.1;

// One who has left with his wave is no longer there to be answered, and another may stand in his place.
Link<BasePlayUnit> CauseOf(const UnitBuff& buff)
{
    const auto creator = buff.CreateUnit;
    return creator && creator->battle->GetUnit(creator->team, creator->position) == creator ? creator : nullptr;
}

void ChangeHP(const BuffTurn& turn, float amount, ChangetHPType type)
{
    AddHPCalc(turn.holder, {.amount = amount, .skillUnit = CauseOf(turn.buff), .hpCalcType = type}, turn.delta, turn.actions);
}

// A buff that has lost its creator is worth nothing.
float OfCreatorsMaxHP(const UnitBuff& buff, float share)
{
    return buff.CreateUnit ? static_cast<float>(buff.CreateUnit->GetMaxHP() * share) : 0;
}

float DotDamageOf(const BuffTurn& turn)
{
    const auto creator = turn.buff.CreateUnit;
    if (!creator)
        return 0;
    // An attack of 1000, an effect value of 0.5, a weakness buff of 0.2 and a passive of 0.1 give
    // 1.2 * (500 * 1.1) = 660. CreateUnit is asked and not CauseOf, so a creator who has lost his
    // place still gives the damage its strength, though the hit then names nobody as its cause.
    const float weakness = 1 + GetBuffEffectPer(turn.holder, UnitBuffType::DotDamageAddDamage);
    const float mastery = 1 + GetPassivePer(*creator, PassiveEffectType::Effect_AddDotDamage, &turn.holder);
    return weakness * ((GetAttackAP(*creator) * turn.buff.GetEffectValue()) * mastery);
}

void DealDotDamage(const BuffTurn& turn)
{
    const float damage = DotDamageOf(turn);
    const bool burnsToDeath = turn.buff.BuffType == UnitBuffType::Burn && turn.holder.battle->testTools &&
                              BRLocalData::Instance().activeHeartHeaterBurnDieQAFunction;
    ChangeHP(turn, -(burnsToDeath ? TestersBurnDamage : damage), ChangetHPType::Damage);
    turn.delta.AddSkillUnitBuff(turn.buff.BuffType, BuffSkillColorType::None);
}

void DealDotHeal(const BuffTurn& turn)
{
    ChangeHP(turn, OfCreatorsMaxHP(turn.buff, turn.buff.GetEffectValue()), ChangetHPType::Heal);
}

void Fade(const BuffTurn& turn)
{
    // From 0.35 it goes to 0.25, 0.15 and then 0.1, where it stays. The packet is made after the
    // change, so that it tells the new value.
    turn.buff.EffectPer = std::max(turn.buff.EffectPer - AbsorptionFading, LeastAbsorption);
    turn.delta.changeBuff.push_back(UnitBuffPacket::Of(turn.buff));
}

// The price that a buff asks when it runs out.
template<auto Price> void AtEnd(const BuffTurn& turn)
{
    // The check comes before the turn is taken off, so 1 means the last turn; at 2 nothing is
    // asked yet.
    if (turn.buff.Turn <= 1)
        Price(turn);
}

void Exhaust(const BuffTurn& turn)
{
    // With 600 of 1000 HP it asks for 500, which would leave 100.
    ChangeHP(turn, static_cast<float>(-(turn.holder.calcHP - HPAfterSelfForget * turn.holder.GetMaxHP())), ChangetHPType::Damage);
}

void Discharge(const BuffTurn& turn)
{
    ChangeHP(turn, static_cast<float>(turn.holder.calcHP * -turn.buff.EffectPer2), ChangetHPType::Damage);
}

template<auto EraseBuffs> void Perish(const BuffTurn& turn)
{
    // The buff is ended before the blow, since ReduceDamage answers 0 while SealSoul is held.
    EraseBuffs(turn.holder, turn.delta);
    KillOutright(turn.holder, {.skillUnit = &turn.holder, .checkTargetMe = true}, turn.delta, turn.actions);
}

// Common must stay first: it is the fallback for a class name without a row, and its null
// functions mean that nothing special happens.
constexpr BuffRow Rows[] = {
    {"Common"},
    {"DotDamage", DealDotDamage},
    {"DotHeal", DealDotHeal},
    {"AbsorptionAddDamageReduction", Fade},
    {"AbsoluteTurnSelfForget", AtEnd<Exhaust>},
    {"LightningBall", AtEnd<Discharge>},
    {"SealSoul", AtEnd<Perish<EndSealSoulBuff>>},
    {"Zombie", AtEnd<Perish<EndZombieBuff>>},
    {"AddFixAttackPointMaxHPPer", nullptr, OfCreatorsMaxHP},
};

} // namespace

const BuffRow& BuffRowOf(UnitBuffType type)
{
    const auto row = std::ranges::find(Rows, BMUnit::BuffClass(type), &BuffRow::name);
    return row != std::end(Rows) ? *row : Rows[0];
}
