/*
 * Describes buffs from two sources. Titles, counts and caps come from the buff's row in
 * heroTables, with a neutral answer when there is no row. The classification is fixed in code:
 * CheckBuffState maps each type to one state, and the three yes-or-no checks only test that state
 * against a list. BuffClass is a separate mapping and does not depend on the state.
 */
#include "data/rules/heroes/buffs.h"

#include "content/rows/battle/skill_rows.h"
#include "data/rules/heroes/tables.h"

namespace BMUnit {

namespace {

// A maxCount of -1 turns the cap off, while 0 is a real cap.
constexpr std::int32_t NoCap = -1;

bool IsInState(UnitBuffType type, std::initializer_list<BuffStateType> states)
{
    return std::ranges::count(states, CheckBuffState(type)) > 0;
}

} // namespace

Ref<const BuffDefInfo> GetBuffDefInfo(UnitBuffType type)
{
    return heroTables->unitBuffDef.Get(type);
}

std::int32_t GetBuffTitle(UnitBuffType type)
{
    const auto row = GetBuffDefInfo(type);
    return row ? row->title : 0;
}

std::int32_t GetBuffDesc(UnitBuffType type)
{
    const auto row = GetBuffDefInfo(type);
    return row ? row->desc : 0;
}

bool CheckBuffViewCount(UnitBuffType type)
{
    const auto row = GetBuffDefInfo(type);
    return row && row->viewCount != 0;
}

bool CheckBuffMaxCount(UnitBuffType type, std::int32_t& count)
{
    const auto row = GetBuffDefInfo(type);
    // With a cap of 3, a count of 5 becomes 3 and the answer is true; a count of 3 stays and gives
    // false. Without a row the count is left as it is.
    if (!row || row->maxCount == NoCap || count <= row->maxCount)
        return false;
    count = row->maxCount;
    return true;
}

// A type that is not listed counts as Buff, so a new harmful type must get a case here or
// CheckBuffType will take it for a helpful one. Names do not decide the state: StigmaHunter is
// AbsoluteTurn and StigmaGuardian is AbsoluteDebuffTurn. The results are qualified because both
// enumerations have a DotHeal and a DotDamage.
BuffStateType CheckBuffState(UnitBuffType type)
{
    using enum UnitBuffType;
    switch (type) {
    case DelFixAttackPoint:
    case DelAttackRatio:
    case DelFixArmorPoint:
    case DelArmorRatio:
    case DelFixSpeed:
    case DelSkillDamage:
    case DelBlockRatio:
    case DelPrecisionRatio:
    case DelCriticalRatio:
    case DelCriticalDamage:
    case DelDamageReduction:
    case DelCCImmune:
    case DelCCImmunePrecision:
    case DelCounterAttackRatio:
    case DelExtraHitRatio:
    case DelPincerAttackRatio:
    case DelBlockCountAttackRatio:
    case DelBlockExtraHitRatio:
    case DelBlockPincerAttackRatio:
    case Sturn:
    case Petrification:
    case Freezing:
    case Silence:
    case Provocation:
    case LossOfSight:
    case Confusion:
    case BuffImmune:
    case DotHealImmune:
    case HealImmune:
    case HealCounter:
    case PassiveLock:
    case DebuffPandora:
    case DotTrueDamage:
    case DotDamageAddDamage: return BuffStateType::Debuff;
    case StigmaLuckyCoin:
    case StigmaBlueDragon:
    case StigmaBlood:
    case StigmaCrow:
    case StigmaAnger:
    case StigmaFreezing:
    case StigmaBullet:
    case StigmaSturn:
    case StigmaFlower:
    case StigmaMana: return BuffStateType::Stigma;
    case DotHeal: return BuffStateType::DotHeal;
    case Burn:
    case Bleeding:
    case Poison:
    case DotDamage: return BuffStateType::DotDamage;
    case CountDamageImmune:
    case CountPhoenix:
    case CountCounterAttack:
    case CountCriticalAttack:
    case CountAddSkillDamage: return BuffStateType::CountBuff;
    case BlackOath:
    case AbsoluteDamageTransfer:
    case Nightmare:
    case AbsorptionAddDamageReduction: return BuffStateType::Absolute;
    case StigmaHunter:
    case AbsoluteTurnSelfForget:
    case BuffPhoenix:
    case DamageTransfer:
    case BigDamageMeHeal:
    case Zombie:
    case FlowReversal:
    case LightningBall:
    case YellowOath:
    case SealSoul: return BuffStateType::AbsoluteTurn;
    case StigmaGuardian: return BuffStateType::AbsoluteDebuffTurn;
    case AbsoluteOverlapAddAttackRatio:
    case AbsoluteOverlapAddCriticalDamage:
    case AbsoluteOverlapAddArmorRatio:
    case StigmaNightmare: return BuffStateType::StigmaOverlapEffect;
    case EnermyAllTargetDamageReduction: return BuffStateType::CountTurnBuff;
    case TickBuffIgnoreDDReduction: return BuffStateType::TickBuff;
    default: return BuffStateType::Buff;
    }
}

bool CheckBuffType(UnitBuffType type)
{
    using enum BuffStateType;
    return IsInState(type, {Buff, DotHeal, CountBuff, Absolute, AbsoluteTurn, TickBuff});
}

bool CheckDebuffType(UnitBuffType type)
{
    using enum BuffStateType;
    return IsInState(type, {Debuff, DotDamage, CountDebuff, AbsoluteDebuff, AbsoluteDebuffTurn});
}

bool CheckTurnOrCountEndBuff(UnitBuffType type)
{
    using enum BuffStateType;
    // The Absolute states are left out: Zombie, an AbsoluteTurn, passes CheckBuffType but not
    // this. Burn, a DotDamage, passes both this and CheckDebuffType.
    return IsInState(type, {Buff, Debuff, DotHeal, DotDamage, CountBuff, CountDebuff, TickBuff});
}

std::string BuffClass(UnitBuffType type)
{
    using enum UnitBuffType;
    // The damage types share one class, DotDamageAddDamage not among them. DotTrueDamage belongs
    // here although its state is Debuff.
    switch (type) {
    case Burn:
    case Bleeding:
    case Poison:
    case DotDamage:
    case DotTrueDamage: return "DotDamage";
    case DotHeal:
    case AbsoluteTurnSelfForget:
    case Zombie:
    case LightningBall:
    case SealSoul:
    case AbsorptionAddDamageReduction:
    // These types have a class named like the enumerator, so renaming one of them changes the
    // string returned here.
    case AddFixAttackPointMaxHPPer: return EnumName(type);
    default: return "Common";
    }
}

} // namespace BMUnit
