/*
 * Runs one skill effect by looking its type up in a table and calling the function found there.
 * Many of these functions are put together at compile time from the templates in EffectPatterns,
 * which loop over use.targets, ask a test and apply operations to one target; others are plain
 * functions that do their own looping. Nothing is returned: results go into what the PartUse
 * refers to, such as part.damage, where a later operation of the same row can read them. The order
 * of operations within a row is therefore part of its rule. HasEffect asks the same table, so both
 * agree on which types have a rule.
 */
#include "battle/skills/effect_rows.h"

#include "battle/skills/attack_effects.h"
#include "battle/skills/effect_patterns.h"
#include "battle/skills/hp_effects.h"
#include "battle/units/family_row.h"

namespace {

using namespace EffectPatterns;
using enum EUnitRoleplayType;
using enum UnitSkillPartType;
using Buff = UnitBuffType;

// Ties a type to the function that carries it out. Each combination of templates names an ordinary
// function, so its address can stand in a constant table and a new rule often needs no code beyond
// its row. The types are brought in unqualified, and some share their name with a global function:
// AttackerMaxHPPerDamage alone would mean the type, so such a row writes ::AttackerMaxHPPerDamage
// for the function. Buffs share names with types as well, which is why they are written with
// Buff:: in front.
struct EffectRow {
    // The key of the row. It does not settle which buff is given: Poison gives Buff::Poison, but
    // ArmorDestruction gives Buff::DelArmorRatio and WaveTrueDamage gives Buff::DotTrueDamage. The
    // buff can't be worked out from the type's name, so a new type needs a row that states it.
    UnitSkillPartType type;
    // Takes the whole use, so the row decides how often and of whom something is asked. Each with
    // ByChance tries anew for every target, while Once tries a single time: with three targets,
    // EraseBuff asks ByChance three times and CopyBuffCondition once. Each tests the target, but
    // WhenUser tests the user. So BurnAddDamage goes only to the targets that hold Burn, while
    // DebuffAddDamage goes to all targets or none, depending on the user's own debuffs. A row
    // without a test leaves any chance to its operation.
    void (*run)(const PartUse&);
};

// Roletype1AddDamage and Roletype4AddDamage have no rule.
constexpr EffectRow Rows[] = {
    // Damage by the formula
    {Attack, Each<AddSkillAttack>},
    {TrueDamageAttack, Each<AddSkillTrueDamageAttack>},
    {CriticalRatioAttack, Each<AddSkillAttackCriticalRatio>},
    {CriticalRatioAttackTargetHPRatio, Each<AddSkillAttackCriticalRatioTargetLowHP>},
    {AttackOneTargetCritical, Each<AddSkillAttackLoneCritical>},
    {AttackTargetCount, Each<AddSkillAttackSplit>},
    {CompareHighHPAddDamage, Each<AddSkillAttack, CompareHPHighTarget>},
    {CompareHighAPTargetDamage, Each<AddSkillAttack, CompareAPLowTarget>},
    {TankerClassAddDamage, Each<AddSkillAttack, HasRole<RoleplayType0>>},
    {DealerClassAddDamage, Each<AddSkillAttack, HasRole<RoleplayType1>>},
    {Roletype5AddDamage, Each<AddSkillAttack, HasRole<RoleplayType5>>},
    {BurnAddDamage, Each<AddSkillAttack, Holds<Buff::Burn>>},
    {DebuffAddDamage, WhenUser<IsDebuffed, Each<AddSkillAttack>>},
    {SelfForgetAttack, WhenUser<Holds<Buff::AbsoluteTurnSelfForget>, Each<AddSkillAttack>>},
    {AttackPerDieAllyUnitCount, Each<AddSkillAttackPerDieAllyUnitCount, ByChance>},
    {BurnCountAddDamage, Each<AddSkillBurnCountAddDamage, ByChance>},
    {DebuffCountAddDamage, Each<AddSkilDebuffAddDemage, ByChance>},
    {MyDebuffCountAddDamage, Each<AddSkilMyDebuffCountAddDemage, ByChance>},
    {ClearBuffAddDamage, Each<AddSkillEraseBuffAddDamage, ByChance>},
    {ClearDebuffAddDamage, Each<AddSkillEraseDebuffAddDamage, ByChance>},
    {PoisonExplosion, Each<AddSkillPoisonExplosion, ByChance>},
    {BurnExplosion, Each<AddSkillBurnExplosion, ByChance>},
    {Vampire, Each<Then<AddSkillAttack, AddVampire>>},
    {AttackCriticalVampire, Each<Then<AddSkillAttack, AddCriticalVampire>>},
    {DebuffCountAddDamageVampire, Each<Then<If<AddSkilDebuffAddDemage, ByChance>, AddVampire>>},

    // Damage by an amount
    {AddDamageAPPer, Each<AttackerAPPerDamage>},
    {AttackerMaxHPPerDamage, Each<::AttackerMaxHPPerDamage>},
    {AttackerDamagedCurrentHPPerDamage, Each<::AttackerDamagedCurrentHPPerDamage>},
    {AttackerCurrentHPPerDamage, Each<::AttackerCurrentHPPerDamage>},
    {TargetMaxHPPerDamage, Each<::TargetMaxHPPerDamage>},
    {TargetCurrentHPPerDamage, Each<::TargetCurrentHPPerDamage>},
    {ClearBuffAddHPPerDamage, Each<AddSkillEraseBuffAddHPPerDamage, ByChance>},
    {AttackVampireHPPer, DamageByOwnHeal},
    {HealAndTargetDamage, HealAndDamage},
    {CurrentHPPerReduce, ReduceByOwnHP},
    {CurrentHPReduce, Sacrifice},

    // Heals, life and death, SP and mana
    {Heal, Each<AddSkillHeal, ByChance>},
    {HPPerHeal, Each<AddSkillHPPerHeal, ByChance>},
    {TargetMaxHPPerDamagePerHeal, Each<AddSkillTargetMaxHPPerDamagePerHeal, ByChance>},
    {GetDamagePerHeal, Each<AddSkillGetDamagePerHeal, ByChance>},
    {EraseDebuffHeal, Each<AddSkillEraseDebuffHeal, ByChance>},
    {Resurrection, Each<Resurrect>},
    {SealSoul, SealSouls},
    {SP, Each<AddSkillSP, ByChance>},
    {AddMana, AddOwnMana},

    // Buffs of the same name
    {Sturn, Gives<Buff::Sturn>},
    {Petrification, Gives<Buff::Petrification>},
    {Freezing, Gives<Buff::Freezing>},
    {Silence, Gives<Buff::Silence>},
    {Poison, Gives<Buff::Poison>},
    {Bleeding, Gives<Buff::Bleeding>},
    {Burn, Gives<Buff::Burn>},
    {DotHeal, Gives<Buff::DotHeal>},
    {AddFixSpeed, Gives<Buff::AddFixSpeed>},
    {DelFixSpeed, Gives<Buff::DelFixSpeed>},
    {AddSkillDamage, Gives<Buff::AddSkillDamage>},
    {AddCCImmune, Gives<Buff::AddCCImmune>},
    {Shield, Gives<Buff::Shield>},
    {CountDamageImmune, Gives<Buff::CountDamageImmune>},
    {DebuffImmune, Gives<Buff::DebuffImmune>},
    {Provocation, Gives<Buff::Provocation>},
    {BuffImmune, Gives<Buff::BuffImmune>},
    {HealImmune, Gives<Buff::HealImmune>},
    {CountCounterAttack, Gives<Buff::CountCounterAttack>},
    {LossOfSight, Gives<Buff::LossOfSight>},
    {TurnDamageImmune, Gives<Buff::TurnDamageImmune>},
    {AbsoluteTurnSelfForget, Gives<Buff::AbsoluteTurnSelfForget>},
    {AbsoluteOverlapAddAttackRatio, Gives<Buff::AbsoluteOverlapAddAttackRatio>},
    {AbsoluteOverlapAddCriticalDamage, Gives<Buff::AbsoluteOverlapAddCriticalDamage>},
    {DebuffPandora, Gives<Buff::DebuffPandora>},
    {AddCriticalDamage, Gives<Buff::AddCriticalDamage>},
    {BuffPhoenix, Gives<Buff::BuffPhoenix>},
    {DamageTransfer, Gives<Buff::DamageTransfer>},
    {BigDamageMeHeal, Gives<Buff::BigDamageMeHeal>},
    {Zombie, Gives<Buff::Zombie>},
    {CountCriticalAttack, Gives<Buff::CountCriticalAttack>},
    {AddDamageReduction, Gives<Buff::AddDamageReduction>},
    {AbsoluteOverlapAddArmorRatio, Gives<Buff::AbsoluteOverlapAddArmorRatio>},
    {FlowReversal, Gives<Buff::FlowReversal>},
    {BlackOath, Gives<Buff::BlackOath>},
    {DamageReflection, Gives<Buff::DamageReflection>},
    {ShieldAPPer, Gives<Buff::ShieldAPPer>},
    {EnermyAllTargetDamageReduction, Gives<Buff::EnermyAllTargetDamageReduction>},
    {DelCriticalDamage, Gives<Buff::DelCriticalDamage>},
    {AddCCImmunePrecision, Gives<Buff::AddCCImmunePrecision>},
    {AbsoluteDamageTransfer, Gives<Buff::AbsoluteDamageTransfer>},
    {DotDamageAddDamage, Gives<Buff::DotDamageAddDamage>},
    {LightningBall, Gives<Buff::LightningBall>},
    {CountAddSkillDamage, Gives<Buff::CountAddSkillDamage>},
    {YellowOath, Gives<Buff::YellowOath>},
    {PassiveLock, Gives<Buff::PassiveLock>},
    {Isolation, Gives<Buff::Isolation>},
    {TickBuffIgnoreDDReduction, Gives<Buff::TickBuffIgnoreDDReduction>},
    {Confusion, Gives<Buff::Confusion>},
    {Nightmare, Gives<Buff::Nightmare>},
    {AbsorptionAddDamageReduction, Gives<Buff::AbsorptionAddDamageReduction>},
    {AddFixAttackPointMaxHPPer, Gives<Buff::AddFixAttackPointMaxHPPer>},
    {HealCounter, Gives<Buff::HealCounter>},

    // Other buffs
    {ArmorDestruction, Gives<Buff::DelArmorRatio>},
    {WeaponDestruction, Gives<Buff::DelAttackRatio>},
    {BuffAP, Gives<Buff::AddAttackRatio>},
    {BuffDP, Gives<Buff::AddArmorRatio>},
    {BuffCriticalRatio, Gives<Buff::AddCriticalRatio>},
    {DebuffCriticalRatio, Gives<Buff::DelCriticalRatio>},
    {BuffHitRatio, Gives<Buff::AddPrecisionRatio>},
    {WaveTrueDamage, Gives<Buff::DotTrueDamage>},
    {CompareHighHPSilence, Each<Give<Buff::Silence>, CompareHPHighTarget>},
    {Roletype4Poison, Each<Give<Buff::Poison>, HasRole<RoleplayType4>>},
    {TargetDamageTransfer, Each<TakeTargetAsGuardian>},
    {BuffPoisonPer100, PoisonSurelyWhileBuffed},
    {CriticalAtkAddAttackRatio, AddAttackRatioPerCritical},
    {RandomAttackRatio, Each<AddRandomAttackRatio>},
    {PoisonBleedingBurn3n1, GivesOneOf<Buff::Burn, Buff::Bleeding, Buff::Poison>},
    {AddAPCPCDP3n1, GivesOneOf<Buff::AddAttackRatio, Buff::AddCriticalRatio, Buff::AddCriticalDamage>},
    {RandomPoison, Scatters<Buff::Poison>},
    {RandomBleeding, Scatters<Buff::Bleeding>},

    // On the buffs that units hold
    {DebuffAddTurn, Each<AddSkilDebuffAdd, ByChance>},
    {DotDamageAddTurn, Each<AddSkilDotDamageAdd, ByChance>},
    {BuffDelTurn, Each<AddSkilBuffDelTurn, ByChance>},
    {DebuffDelTurn, Each<AddSkilDebuffDelTurn, ByChance>},
    {EraseBuff, Each<AddSkillEraseBuff, ByChance>},
    {EraseDebuff, Each<AddSkillEraseDebuff, ByChance>},
    {CopyBuffCondition, Once<AddSkillCopyBuff>},
    {CopyBuffConditionTarget, Once<AddSkillCopyBuffTarget>},
    {CopyDebuffCondition, Once<AddSkillCopyDebuff>},
    {AbsorptionDebuffCondition, Once<AddSkillAsorptionDebuff>},

    // Stigmas
    {StigmaLuckyCoin, Gives<Buff::StigmaLuckyCoin>},
    {StigmaBlueDragon, Gives<Buff::StigmaBlueDragon>},
    {StigmaBlood, Gives<Buff::StigmaBlood>},
    {StigmaCrow, Gives<Buff::StigmaCrow>},
    {StigmaHunter, Gives<Buff::StigmaHunter>},
    {StigmaAnger, Gives<Buff::StigmaAnger>},
    {StigmaGuardian, Gives<Buff::StigmaGuardian>},
    {StigmaNightmare, Gives<Buff::StigmaNightmare>},
    {StigmaSturn, Gives<Buff::StigmaSturn>},

    // Stigmas that burst by themselves
    {StigmaBullet, Bursts<Buff::StigmaBullet, AtThree, GiveSurely<Buff::Sturn>, AddSkillAttack>},
    {StigmaFlower,
     Bursts<Buff::StigmaFlower, AtThree, GiveSurely<Buff::TickBuffIgnoreDDReduction>, If<AddSkillAttackUnitHPPerHeal, ByChance>>},
    {StigmaFreezing, Bursts<Buff::StigmaFreezing, AtValue, GiveSurely<Buff::Sturn>>},
    {StigmaMana, Bursts<Buff::StigmaMana, AtWholeValue, AddTargetMana>},

    // Detonations
    {BlewUpStigmaLuckyCoin, Passes<Each<AddSkillLuckyCoin>, ClearsUser<Buff::StigmaLuckyCoin>>},
    {BlewUpStigmaLuckyCoin2, Each<AddSkillLuckyCoin>},
    {BlewUpStigmaAnger, Passes<Each<AddSkillStigmaAnger>, ClearsUser<Buff::StigmaAnger>>},
    {BlewUpStigmaBlood, Each<AddSkillStigmaBlood>},
    {BlewUpStigmaBurseker, WhenUser<HasStacks<Buff::StigmaHunter>, Each<AddSkillAttack>>},
    {BlewUpStigmaCrow2,
     Passes<Each<AddSkillAttack, HasStacks<Buff::StigmaCrow>>, Each<Give<Buff::StigmaCrow>, HasNoStacks<Buff::StigmaCrow>>>},
    {BlewUpStigmaCrow3, Passes<Each<Give<Buff::DotDamage>, HasStacks<Buff::StigmaCrow>>, Each<Clear<Buff::StigmaCrow>>>},
};

} // namespace

// Asks the table without running anything. The pointer to a row turns into true, and a null
// pointer, as for Roletype1AddDamage, into false. A caller can thus tell beforehand whether
// SkillEndActionPart would find something to run.
bool HasEffect(UnitSkillPartType type)
{
    return FindRow(Rows, type);
}

// The order inside a row decides the outcome. Then finishes one target before the next, which
// Vampire needs: part.damage keeps a single hit, and AddVampire must read it before the next
// attack. Passes takes all targets through one step first. BlewUpStigmaCrow2 attacks those who
// have StigmaCrow and only then gives it to those without; the other way round, the newly marked
// would be attacked too. BlewUpStigmaCrow3 clears the stacks last, because its first step looks
// for them. ClearsUser follows the last target, so the user's stacks aren't cleared between
// targets.
void SkillEndActionPart(const PartUse& use)
{
    // A type without a row changes nothing here. For a bursting stigma, run first gives it to all
    // targets and then counts, so the stack just given can complete the number: a target that
    // comes to three of StigmaBullet loses them, gets Sturn and is attacked. The threshold is a
    // float held against a whole count. With EffectPer at 2.5, StigmaFreezing waits for 3 stacks,
    // as 2 is less than 2.5, while StigmaMana cuts it to 2 and bursts there.
    if (const EffectRow* row = FindRow(Rows, use.part.type))
        row->run(use);
}
