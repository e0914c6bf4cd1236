#pragma once

#include "battle/skills/buff_effects.h"
#include "battle/skills/part_use.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_stats.h"

// What the rows of effects are put together from. An effect takes a PartUse; an operation and a test take a target too.
namespace EffectPatterns {

// Tests of a target

inline bool CompareAllTarget(const PartUse&, BasePlayUnit&)
{
    return true;
}

inline bool CompareHPHighTarget(const PartUse& use, BasePlayUnit& target)
{
    return use.user.calcHP > target.calcHP;
}

inline bool CompareAPLowTarget(const PartUse& use, BasePlayUnit& target)
{
    return GetAttackAP(use.user) < GetAttackAP(target);
}

// The effect's own chance, for each target anew.
inline bool ByChance(const PartUse& use, BasePlayUnit&)
{
    return use.Passes();
}

template<EUnitRoleplayType Role> bool HasRole(const PartUse&, BasePlayUnit& target)
{
    return target.roleType == Role;
}

template<UnitBuffType Type> bool Holds(const PartUse&, BasePlayUnit& target)
{
    return ContainsBuff(target, Type);
}

template<UnitBuffType Type> bool HasStacks(const PartUse&, BasePlayUnit& target)
{
    return GetBuffCount(target, Type) > 0;
}

template<UnitBuffType Type> bool HasNoStacks(const PartUse&, BasePlayUnit& target)
{
    return GetBuffCount(target, Type) == 0;
}

inline bool IsDebuffed(const PartUse&, BasePlayUnit& target)
{
    return GetDebuffStateCount(target) > 0;
}

// Operations

template<UnitBuffType Type> void Give(const PartUse& use, BasePlayUnit& target)
{
    AddSkillBuff(use, target, Type);
}

template<UnitBuffType Type> void GiveSurely(const PartUse& use, BasePlayUnit& target)
{
    AddSkillBuff(use, target, Type, Surely);
}

template<UnitBuffType Type> void Clear(const PartUse& use, BasePlayUnit& target)
{
    ClearBuffCount(target, Type, use.DeltaOf(target));
}

template<auto Operation, auto Test> void If(const PartUse& use, BasePlayUnit& target)
{
    if (Test(use, target))
        Operation(use, target);
}

template<auto... Operations> void Then(const PartUse& use, BasePlayUnit& target)
{
    (Operations(use, target), ...);
}

// Effects

// On every target that passes the test, in their order.
template<auto Operation, auto Test = CompareAllTarget> void Each(const PartUse& use)
{
    for (const auto& target : use.targets)
        If<Operation, Test>(use, *target);
}

template<UnitBuffType Type> constexpr auto Gives = Each<Give<Type>>;

// Only when the user passes the test; it is asked once.
template<auto Test, auto Effect> void WhenUser(const PartUse& use)
{
    if (Test(use, use.user))
        Effect(use);
}

// One chance for the whole effect.
template<auto Effect> constexpr auto Once = WhenUser<ByChance, Effect>;

// Each is done with all targets before the next begins.
template<auto... Effects> void Passes(const PartUse& use)
{
    (Effects(use), ...);
}

template<UnitBuffType Type> void ClearsUser(const PartUse& use)
{
    ClearBuffCount(use.user, Type, use.userDelta);
}

template<UnitBuffType... Types> void GivesOneOf(const PartUse& use)
{
    GiveOneOf(use, std::array{Types...});
}

template<UnitBuffType Type> void Scatters(const PartUse& use)
{
    Scatter(use, Type);
}

// The stacks at which a stigma bursts

inline float AtThree(const PartUse&)
{
    return 3;
}

inline float AtValue(const PartUse& use)
{
    return use.part.EffectPer;
}

inline float AtWholeValue(const PartUse& use)
{
    return std::trunc(use.part.EffectPer);
}

template<UnitBuffType Stigma, auto Threshold> bool IsRipe(const PartUse& use, BasePlayUnit& target)
{
    return GetBuffCount(target, Stigma) >= Threshold(use);
}

// Gives all targets a stigma. Each that has enough of it then loses it, and suffers the operations.
template<UnitBuffType Stigma, auto Threshold, auto... Operations> constexpr auto Bursts =
    Passes<Gives<Stigma>, Each<Then<Clear<Stigma>, Operations...>, IsRipe<Stigma, Threshold>>>;

} // namespace EffectPatterns
