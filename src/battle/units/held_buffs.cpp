/*
 * Answers questions about the buffs in a unit's currentBuff, and adds, ages and erases them.
 * Queries pair a predicate with First, Select, CountOf or Sum, which only read the list.
 * AddBuffCalc and the EraseBuff that takes a delta change the unit and note the same change in the
 * delta, as a packet in changeBuff or an id in removeBuff. Erasing and ageing of several buffs
 * walk a copy of the list, because EraseBuff shrinks the live one. The ids of erased buffs stay in
 * the unit's own removeBuff, where IsErasedBuff finds them.
 */
#include "battle/units/held_buffs.h"

#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/chance.h"
#include "battle/units/held_passives.h"
#include "battle/units/play_log.h"
#include "battle/units/unit_buff.h"
#include "data/rules/heroes/buffs.h"

namespace {

auto OfType(UnitBuffType type)
{
    return [type](const Ref<UnitBuff>& buff) { return buff->BuffType == type; };
}

auto NotOfType(UnitBuffType type)
{
    return std::not_fn(OfType(type));
}

// Shared by the list and the count of removable buffs, so that GetBuffStateCount equals the size
// of GetBuffList.
bool IsRemovableBuff(const Ref<UnitBuff>& buff)
{
    return BMUnit::CheckBuffType(buff->BuffType) && BMUnit::CheckTurnOrCountEndBuff(buff->BuffType);
}

bool IsRemovableDebuff(const Ref<UnitBuff>& buff)
{
    return BMUnit::CheckDebuffType(buff->BuffType) && BMUnit::CheckTurnOrCountEndBuff(buff->BuffType);
}

template<class F> Ref<UnitBuff> First(const BasePlayUnit& unit, F fits)
{
    const auto found = std::ranges::find_if(unit.currentBuff, fits);
    return found != unit.currentBuff.end() ? *found : nullptr;
}

// A list of its own, which erasing doesn't disturb and which keeps erased buffs alive.
template<class F> BuffList Select(const BasePlayUnit& unit, F fits)
{
    BuffList buffs;
    std::ranges::copy_if(unit.currentBuff, std::back_inserter(buffs), fits);
    return buffs;
}

template<class F> std::int32_t CountOf(const BasePlayUnit& unit, F fits)
{
    return static_cast<std::int32_t>(std::ranges::count_if(unit.currentBuff, fits));
}

// `value` is a member function or a data member of UnitBuff; std::invoke takes both. Without a
// buff of the type the sum is 0.
template<class F> float Sum(const BasePlayUnit& unit, UnitBuffType type, F value)
{
    float sum = 0;
    for (const auto& buff : unit.currentBuff)
        if (buff->BuffType == type)
            sum += static_cast<float>(std::invoke(value, *buff));
    return sum;
}

// `buffs` must not be unit.currentBuff itself, or erasing would invalidate the loop. The answer is
// the length of that list.
std::int32_t EraseAll(BasePlayUnit& unit, const BuffList& buffs, MultiPlayUnitChangeInfo& delta)
{
    for (const auto& buff : buffs)
        EraseBuff(unit, *buff, delta);
    return static_cast<std::int32_t>(buffs.size());
}

// `Step` is UnitBuff::TickBuff or UnitBuff::TurnBuff, and false from it means that the buff has
// ended. As `buffs` is a copy, a buff that a step adds to the unit isn't aged in the same pass.
template<auto Step> void Age(BasePlayUnit& unit, const BuffList& buffs, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    for (const auto& buff : buffs)
        if (!std::invoke(Step, *buff, delta, actions))
            EraseBuff(unit, *buff, delta);
}

// Settles it with a held buff of the same type and group. False when the held one lasts longer, and stays.
bool Merge(BasePlayUnit& unit, UnitBuff& buff, MultiPlayUnitChangeInfo& delta)
{
    using enum BuffStateType;
    const auto held =
        First(unit, [&](const auto& other) { return other->BuffType == buff.BuffType && other->groupID == buff.groupID; });
    // Damage and heals over time don't merge: each stays an entry of its own, which
    // GetRandDotDamage can draw separately.
    if (!held || buff.State() == DotDamage || buff.State() == DotHeal)
        return true;
    if (buff.State() == Stigma || buff.State() == StigmaOverlapEffect) {
        // Stacks add up: a new buff of 2 on a held one of 3 gets 5, before the check against the
        // maximum. The sum is made in 64 bits, so that it saturates instead of overflowing. Turn
        // isn't compared here, so the new stigma replaces the held one even when it is shorter.
        buff.Count = Saturate32(std::int64_t{buff.Count} + held->Count);
        BMUnit::CheckBuffMaxCount(buff.BuffType, buff.Count);
    } else if (buff.Turn < held->Turn) {
        // With 3 turns held, a new buff of 2 is turned down and nothing changes. A new one of 3
        // replaces the held one, since equal turns don't count as longer.
        return false;
    }
    EraseBuff(unit, *held, delta);
    return true;
}

} // namespace

Ref<UnitBuff> GetBuff(const BasePlayUnit& unit, UnitBuffType type)
{
    const auto buff = First(unit, OfType(type));
    if (buff)
        PlayLog::Line(unit, "GetBuff : {} : {} : {} : {}", unit, type, buff->EffectPer, buff->EffectPer2);
    return buff;
}

Ref<UnitBuff> GetBuffUID(const BasePlayUnit& unit, std::int32_t uidBuff)
{
    return First(unit, [&](const auto& buff) { return buff->uidBuff == uidBuff; });
}

bool ContainsBuff(const BasePlayUnit& unit, UnitBuffType type)
{
    return std::ranges::any_of(unit.currentBuff, OfType(type));
}

// Provocation isn't among these; GetProvoker answers for it.
bool ContainsCCBuff(const BasePlayUnit& unit)
{
    using enum UnitBuffType;
    constexpr UnitBuffType Controls[] = {Sturn, Petrification, Freezing, Isolation, SealSoul, StigmaSturn};
    return std::ranges::any_of(Controls, [&](auto type) { return ContainsBuff(unit, type); });
}

Link<BasePlayUnit> GetProvoker(const BasePlayUnit& unit)
{
    const auto buff = GetBuff(unit, UnitBuffType::Provocation);
    // The creator's link can be empty, so it is tested before IsDie.
    return buff && buff->CreateUnit && !buff->CreateUnit->IsDie() ? buff->CreateUnit : nullptr;
}

float GetBuffEffectPer(const BasePlayUnit& unit, UnitBuffType type)
{
    const float sum = Sum(unit, type, &UnitBuff::GetEffectValue);
    if (sum > 0)
        PlayLog::Line(unit, "GetBuffEffectPer : {} : {} : {}", unit, type, sum);
    return sum;
}

float GetBuffEffectPer2(const BasePlayUnit& unit, UnitBuffType type)
{
    const float sum = Sum(unit, type, &UnitBuff::GetEffectValue2);
    if (sum > 0)
        PlayLog::Line(unit, "GetBuffEffectPer2 : {} : {} effect2: {}", unit, type, sum);
    return sum;
}

// Adds up stacks, where GetBuffObjectCount counts entries: two buffs with a Count of 3 and 2 give
// 5 here and 2 there.
float GetBuffCount(const BasePlayUnit& unit, UnitBuffType type)
{
    return Sum(unit, type, &UnitBuff::Count);
}

std::int32_t GetBuffObjectCount(const BasePlayUnit& unit, UnitBuffType type)
{
    return CountOf(unit, OfType(type));
}

BuffList GetBuffList(const BasePlayUnit& unit, UnitBuffType type)
{
    return Select(unit, OfType(type));
}

BuffList GetBuffList(const BasePlayUnit& unit)
{
    return Select(unit, IsRemovableBuff);
}

BuffList GetDebuffList(const BasePlayUnit& unit)
{
    return Select(unit, IsRemovableDebuff);
}

std::int32_t GetBuffStateCount(const BasePlayUnit& unit)
{
    return CountOf(unit, IsRemovableBuff);
}

std::int32_t GetDebuffStateCount(const BasePlayUnit& unit)
{
    return CountOf(unit, IsRemovableDebuff);
}

Ref<UnitBuff> GetRandDotDamage(const BasePlayUnit& unit)
{
    // Chosen by state and not by type, so buffs of different types can be in the same draw.
    const auto buffs = Select(unit, [](const auto& buff) { return buff->State() == BuffStateType::DotDamage; });
    return buffs.empty() ? nullptr : buffs[DrawIndex(buffs)];
}

void AddBuffCalc(BasePlayUnit& unit, const Ref<UnitBuff>& buff, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    if (unit.IsDie())
        return;
    // A sealed unit takes no new buff, not even another SealSoul. The delta gets just the notice
    // of the seal.
    if (ContainsBuff(unit, UnitBuffType::SealSoul))
        return delta.AddSkillUnitBuff(UnitBuffType::SealSoul, BuffSkillColorType::Green);
    // The creator's passives fire before Merge, so they also answer a debuff that Merge then turns
    // down. What they do goes into the creator's own delta. Merge looks at currentBuff after them,
    // and so sees what they changed there.
    if (const auto creator = buff->CreateUnit; creator && BMUnit::CheckDebuffType(buff->BuffType))
        EffectPassiveSkillCalc(*creator, UnitPassiveCheckTime::Active_Effect_Debuff, creator, &unit,
                               delta.GetUnitTarget(*creator), actions, false);
    if (!Merge(unit, *buff, delta))
        return;

    PlayLog::Line(unit, "AddBuffCalc : {} : {}", unit, buff->BuffType);
    delta.AddSkillUnitBuff(buff->BuffType, BuffSkillColorType::None);
    unit.currentBuff.push_back(buff);
    // The packet is made after Merge, so that it carries the summed Count of a stigma.
    delta.changeBuff.push_back(UnitBuffPacket::Of(*buff));
}

// The id is passed on by value, so `buff` may be destroyed by the erasing. A caller that goes on
// using it must hold a Ref.
void EraseBuff(BasePlayUnit& unit, const UnitBuff& buff, MultiPlayUnitChangeInfo& delta)
{
    delta.removeBuff.push_back(buff.uidBuff);
    EraseBuff(unit, buff.uidBuff);
}

void EraseBuff(BasePlayUnit& unit, std::int32_t uidBuff)
{
    std::erase_if(unit.currentBuff, [&](const auto& buff) { return buff->uidBuff == uidBuff; });
    // Keeps an id from being listed twice when it is erased again.
    if (!IsErasedBuff(unit, uidBuff))
        unit.removeBuff.push_back(uidBuff);
}

bool IsErasedBuff(const BasePlayUnit& unit, std::int32_t uidBuff)
{
    return std::ranges::count(unit.removeBuff, uidBuff) > 0;
}

// Goes by type alone, so it also erases buffs that the removable lists leave out.
std::int32_t ClearBuffCount(BasePlayUnit& unit, UnitBuffType type, MultiPlayUnitChangeInfo& delta)
{
    return EraseAll(unit, GetBuffList(unit, type), delta);
}

std::int32_t ClearBuffCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    return EraseAll(unit, GetBuffList(unit), delta);
}

std::int32_t ClearDebuffCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    return EraseAll(unit, GetDebuffList(unit), delta);
}

void EndZombieBuff(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    EraseAll(unit, Select(unit, NotOfType(UnitBuffType::Zombie)), delta);
}

void EndSealSoulBuff(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    // The copy is needed, because EraseAll would otherwise walk the list that it is shrinking.
    EraseAll(unit, BuffList(unit.currentBuff), delta);
}

void UseBuff(BasePlayUnit& unit, UnitBuff& buff, MultiPlayUnitChangeInfo& delta)
{
    // False from CounBuff means that no use is left.
    if (!buff.CounBuff(delta))
        EraseBuff(unit, buff, delta);
}

void TickBuff(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    Age<&UnitBuff::TickBuff>(unit, BuffList(unit.currentBuff), delta, actions);
}

// The filters here and in TurnBuff are exact opposites, so a buff held through both passes ages
// once. A seal that ends here is gone before TurnBuff, and AddBuffCalc then no longer refuses what
// the other buffs may add.
void TurnBuffSealSoul(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    Age<&UnitBuff::TurnBuff>(unit, GetBuffList(unit, UnitBuffType::SealSoul), delta, actions);
}

void TurnBuff(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    Age<&UnitBuff::TurnBuff>(unit, Select(unit, NotOfType(UnitBuffType::SealSoul)), delta, actions);
}
