/*
 * Carries out the effects that give, shorten, lengthen, erase, copy and move buffs. Giving goes
 * through Give, which decides by chance and records either the buff or a failure. The effects on
 * buffs already held first take a list of them and then work through that list, so the unit's own
 * list can change meanwhile. Changes are reported in the delta of the unit that holds the buff,
 * which is not always the target of the effect.
 */
#include "battle/skills/buff_effects.h"

#include "base/record_lists.h"
#include "battle/skills/part_use.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/unit_buff.h"
#include "data/rules/heroes/buffs.h"

namespace {

constexpr std::int32_t AllBuffs = -1;
constexpr std::int32_t EraseDrawRange = 10'000;
constexpr std::int32_t LeastRandomPercent = 20;
// The end is not drawn itself, so the highest percentage is 49.
constexpr std::int32_t RandomPercentEnd = 50;

// A passive of the holder may make a debuff certain; that is drawn for first.
void Give(const PartUse& use, BasePlayUnit& holder, BasePlayUnit& creator, UnitBuffType type, BuffTerms terms)
{
    // Taken for the holder, not the creator: for a guardian the holder is the user, and a failure
    // shows there.
    MultiPlayUnitChangeInfo& delta = use.DeltaOf(holder);
    // When this holds, the chance below is not drawn at all.
    const bool isCertain = BMUnit::CheckDebuffType(type) && IsPassive(holder, PassiveEffectType::Effect_DebufPer100, &holder);
    if (isCertain || PassesChance(use.part.targetPer + terms.addPer))
        InitBuff(type, use.part, holder, &creator, terms.count, delta, use.actions);
    else
        delta.AddSkillUnitBuff(UnitBuffType::FailureOfEffect, BuffSkillColorType::None);
}

void GiveAll(const PartUse& use, UnitBuffType type, BuffTerms terms = {})
{
    // The chance is tried for each target on its own, so some may get the buff while others do
    // not.
    for (const auto& target : use.targets)
        AddSkillBuff(use, *target, type, terms);
}

BuffList BuffsOfKinds(const BasePlayUnit& unit, std::initializer_list<BuffStateType> kinds)
{
    // The list is a copy but its entries are the unit's own buffs, so callers can erase from the
    // unit while looping and still change the real turns.
    BuffList buffs = unit.currentBuff;
    std::erase_if(buffs, [&](const auto& buff) { return std::ranges::count(kinds, buff->State()) == 0; });
    return buffs;
}

void Shorten(const PartUse& use, BasePlayUnit& target, std::initializer_list<BuffStateType> kinds)
{
    for (const auto& buff : BuffsOfKinds(target, kinds)) {
        // Computed in 64 bits so that extreme turns cannot overflow. Taking 2 turns from 3 leaves
        // 1 and the buff stays; taking 3 leaves 0 and it is erased.
        buff->Turn = Saturate32(std::int64_t{buff->Turn} - use.part.turn);
        if (buff->Turn < 1)
            EraseBuff(target, *buff, use.DeltaOf(target));
        else
            use.DeltaOf(target).ChangeSkillUnitBuff(*buff);
    }
}

void Lengthen(const PartUse& use, BasePlayUnit& target, std::initializer_list<BuffStateType> kinds)
{
    for (const auto& buff : BuffsOfKinds(target, kinds)) {
        // Sets the mark and reads the old one in a single step. The mark belongs to the buff, so
        // one lengthened by AddSkilDebuffAdd is passed over by AddSkilDotDamageAdd too, and the
        // other way round.
        if (std::exchange(buff->addTurn, true))
            continue;
        buff->Turn = Saturate32(std::int64_t{buff->Turn} + use.part.turn);
        use.DeltaOf(target).ChangeSkillUnitBuff(*buff);
    }
}

// The first `count` of what the targets hold, in their order.
template<class F> BuffList Gather(const PartUse& use, F buffsOf)
{
    // Earlier targets can use up the whole count: with a count of 3 and two targets holding two
    // buffs each, the second gives only its first. A count of 0 or less gathers nothing; -1 does
    // not mean all here.
    BuffList buffs;
    for (const auto& target : use.targets)
        for (const auto& buff : buffsOf(*target))
            if (std::ssize(buffs) < use.part.count)
                buffs.push_back(buff);
    return buffs;
}

} // namespace

void AddSkillBuff(const PartUse& use, BasePlayUnit& target, UnitBuffType type, BuffTerms terms)
{
    Give(use, target, use.user, type, terms);
}

void TakeTargetAsGuardian(const PartUse& use, BasePlayUnit& target)
{
    Give(use, use.user, target, UnitBuffType::DamageTransfer, {});
}

void AddRandomAttackRatio(const PartUse& use, BasePlayUnit& target)
{
    const std::int32_t percent = BMUserInfo::GetPlayRand(LeastRandomPercent, RandomPercentEnd);
    // A draw of 35 gives 0.35 of the buff's value. The effect's own chance still has to pass
    // afterwards.
    AddSkillBuff(use, target, UnitBuffType::AddAttackRatio, {.count = static_cast<float>(percent) / 100});
}

void AddAttackRatioPerCritical(const PartUse& use)
{
    // The count comes from DealAttack, so this only works after the skill's hits. Three critical
    // hits give one buff of triple value, and none gives no buff.
    if (const std::int32_t hits = use.user.GetSkillNeedUnitState(SkillNeedUnitState::CriticalCount); hits >= 1)
        GiveAll(use, UnitBuffType::AddAttackRatio, {.count = static_cast<float>(hits)});
}

void PoisonSurelyWhileBuffed(const PartUse& use)
{
    GiveAll(use, UnitBuffType::Poison, GetBuffStateCount(use.user) >= 1 ? Surely : BuffTerms{});
}

void GiveOneOf(const PartUse& use, std::span<const UnitBuffType> types)
{
    // The type is drawn once, before the loop over the targets. The list must not be empty, as an
    // element is always taken from it.
    GiveAll(use, types[DrawIndex(types)]);
}

void Scatter(const PartUse& use, UnitBuffType type)
{
    // The same target may be drawn more than once. Without targets there is nothing to draw from,
    // hence the second condition.
    for (std::int32_t given = 0; given < use.part.count && !use.targets.empty(); ++given)
        AddSkillBuff(use, *use.targets[DrawIndex(use.targets)], type, Surely);
}

void AddSkilBuffDelTurn(const PartUse& use, BasePlayUnit& target)
{
    Shorten(use, target, {BuffStateType::Buff, BuffStateType::DotHeal});
}

void AddSkilDebuffDelTurn(const PartUse& use, BasePlayUnit& target)
{
    Shorten(use, target, {BuffStateType::Debuff, BuffStateType::DotDamage});
}

void AddSkilDebuffAdd(const PartUse& use, BasePlayUnit& target)
{
    Lengthen(use, target, {BuffStateType::Debuff, BuffStateType::DotDamage});
}

void AddSkilDotDamageAdd(const PartUse& use, BasePlayUnit& target)
{
    Lengthen(use, target, {BuffStateType::DotDamage});
}

std::int32_t EraseSome(const PartUse& use, BasePlayUnit& target, BuffList buffs)
{
    // An empty list ends with a count of 0, so the remainder below never divides by 0.
    const bool erasesAll = use.part.count == AllBuffs || use.part.count >= std::ssize(buffs);
    const std::int32_t count = erasesAll ? CountOf(buffs) : std::max(use.part.count, 0);
    for (std::int32_t erased = 0; erased < count; ++erased) {
        // When all go, the first is taken each time and nothing is drawn. Otherwise the draw
        // covers what is left: erasing 2 of 5 draws among 5, then among 4.
        const auto next = buffs.begin() + (erasesAll ? 0 : BMUserInfo::GetPlayRand(EraseDrawRange) % std::ssize(buffs));
        EraseBuff(target, **next, use.DeltaOf(target));
        buffs.erase(next);
    }
    return count;
}

void AddSkillEraseBuff(const PartUse& use, BasePlayUnit& target)
{
    EraseSome(use, target, GetBuffList(target));
}

void AddSkillEraseDebuff(const PartUse& use, BasePlayUnit& target)
{
    EraseSome(use, target, GetDebuffList(target));
}

void AddSkillCopyBuff(const PartUse& use)
{
    // The buffs are gathered before the first copy, so copies the user receives are not copied
    // again.
    for (const auto& buff : Gather(use, [](const BasePlayUnit& target) { return GetBuffList(target); }))
        CopyBuff(*buff, use.user, use.userDelta, use.actions);
}

void AddSkillCopyBuffTarget(const PartUse& use)
{
    const BuffList buffs = GetBuffList(use.user);
    if (buffs.empty())
        return;
    // Drawn once, so the targets get copies of the same buff.
    const UnitBuff& buff = *buffs[DrawIndex(buffs)];
    for (const auto& target : use.targets)
        CopyBuff(buff, *target, use.DeltaOf(*target), use.actions);
}

void AddSkillCopyDebuff(const PartUse& use)
{
    for (const auto& target : use.targets)
        if (const auto buff = GetRandDotDamage(*target))
            CopyBuff(*buff, *target, use.DeltaOf(*target), use.actions);
}

void AddSkillAsorptionDebuff(const PartUse& use)
{
    // The user may be among the targets; its own debuffs are left out, or they would be copied
    // onto it and then erased.
    const auto ofOthers = [&](const BasePlayUnit& target) { return &target != &use.user ? GetDebuffList(target) : BuffList{}; };
    for (const auto& debuff : Gather(use, ofOthers)) {
        // Copied before it is erased, while its holder still has it; the loss is then reported for
        // that holder and the gain for the user.
        CopyBuff(*debuff, use.user, use.userDelta, use.actions);
        EraseBuff(*debuff->TargetUnit, *debuff, use.DeltaOf(*debuff->TargetUnit));
    }
}
