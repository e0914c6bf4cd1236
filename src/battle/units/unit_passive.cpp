/*
 * Holds a passive's rows, draw and use counts, and answers whether its effects apply to an event.
 * Either InitPassive fills the rows and then builds the skills from them, so one of the two must
 * come before the queries. A query for a value matches effect rows by type and share and needs all
 * triggers to hold. The non-const queries also raise the three counts and write the passive into a
 * delta.
 */
#include "battle/units/unit_passive.h"

#include "battle/skills/unit_skill_calc.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/chance.h"
#include "battle/units/passive_triggers.h"
#include "battle/units/play_object_id.h"

namespace {

constexpr std::int32_t NoSkin = -1;

bool IsNotDuplication(PassiveEffectType type)
{
    using enum PassiveEffectType;
    return type == Effect_NotDuplication_HealAdd || type == Effect_NotDuplication_DefCritical ||
           type == StatAdd_NotDuplication_DefAdd || type == Effect_NotDuplication_AddMana;
}

bool Applies(const PassiveEffectInfo& effect, PassiveEffectType type, float rand)
{
    // A share of 1 or more applies whatever the draw. Below that it must exceed the draw: with a
    // draw of 0.3, a share of 0.4 applies and 0.3 does not.
    return effect.type == type && (effect.targetPer >= 1 || effect.targetPer > rand);
}

} // namespace

void UnitPassive::InitPassive(Link<Battle> battle, const PassiveGroupTargetEffectInfo& row, std::int32_t stringID,
                              bool stringGreen)
{
    playBase = battle;
    uidPassive = TakePlayObjectID();
    isDieActive = row.isDieActive;
    isIgnoredPassiveLock = row.isIgnoredPassiveLock;
    effectStringID = stringID;
    effectStringGreen = stringGreen;
    randPassive = DrawChance();
    targetGroup = row.targetGroup;
    activeGroup = row.activeGroup;
    effectGroup = row.effectGroup;
    // Comes last because it reads effectGroup. It appends to unitSkill without clearing it, so a
    // second InitPassive on the same object would double the skills.
    BuildSkills();
}

void UnitPassive::InitPassive(Link<Battle> battle, const UnitPassivePacket& packet)
{
    playBase = battle;
    SyncPassive(packet);
    targetGroup = packet.targetGroup;
    activeGroup = packet.activeGroup;
    effectGroup = packet.effectGroup;
    BuildSkills();
}

void UnitPassive::SyncPassive(const UnitPassivePacket& packet)
{
    ReservePlayObjectID(packet.uidPassive);
    uidPassive = packet.uidPassive;
    isDieActive = packet.isDieActive;
    isIgnoredPassiveLock = packet.isIgnoredPassiveLock;
    effectStringID = packet.effectStringID;
    effectStringGreen = packet.effectStringGreen;
    randPassive = packet.randPassive;
    Count = packet.passiveCount;
    chainCount = packet.passiveChainCount;
    turnCount = packet.passiveTurnCount;
}

bool UnitPassive::CheckTime(const PassiveEvent& event) const
{
    // With no rows in activeGroup this is true, so a passive without triggers holds at any time.
    return std::ranges::all_of(activeGroup, [&](const auto& info) { return CheckTrigger(*info, *this, event); });
}

bool UnitPassive::GetPassiveEffect(const PassiveEvent& event, PassiveEffectType type, float rand) const
{
    return std::ranges::any_of(effectGroup, [&](const auto& effect) { return Applies(*effect, type, rand); }) && CheckTime(event);
}

void UnitPassive::GetPassiveEffectFloatValue(const PassiveEvent& event, PassiveEffectType type, float& ret) const
{
    if (!GetPassiveEffect(event, type, randPassive))
        return;
    // From a ret of 0.1, effects of 0.2 and 0.15 give 0.45 when they stack and 0.2 when they
    // don't. Since ret comes in from the caller, this also works across several passives.
    for (const auto& effect : effectGroup)
        if (Applies(*effect, type, randPassive))
            ret = IsNotDuplication(type) ? std::max(ret, effect->floatValue) : ret + effect->floatValue;
}

void UnitPassive::GetPassiveEffectFloatValueUseCount(const PassiveEvent& event, PassiveEffectType type, float& ret,
                                                     MultiPlayUnitChangeInfo& delta)
{
    if (!CheckTime(event))
        return;
    PassiveCount(delta);
    for (const auto& effect : effectGroup)
        if (Applies(*effect, type, randPassive))
            ret += effect->floatValue;
}

void UnitPassive::PassiveUseCount(const PassiveEvent& event, PassiveEffectType type, MultiPlayUnitChangeInfo& delta)
{
    // Only the type is compared, so the use counts even where the effect's share loses to
    // randPassive.
    if (std::ranges::any_of(effectGroup, [&](const auto& effect) { return effect->type == type; }) && CheckTime(event))
        PassiveCount(delta);
}

void UnitPassive::GetPassiveEffectSkillCalc(const PassiveEvent& event, MultiPlayUnitChangeInfo& delta,
                                            std::vector<UnitSkillPassiveData>& ret)
{
    // An empty unitSkill ends this before event.unit is read; otherwise that unit must not be
    // null.
    if (unitSkill.empty() || (event.unit->IsDie() && !isDieActive) || !CheckTime(event))
        return;
    PassiveCount(delta);
    // The use is already counted, once, however many skills pass their own chance, even if none
    // does.
    for (const auto& skill : unitSkill)
        if (PassesChance(skill.targetPer))
            ret.push_back(skill);
}

void UnitPassive::BuildSkills()
{
    for (const auto& effect : effectGroup)
        if (const auto row = effect->IsActiveSkill() ? BMUnit::GetUnitSkillInfo(effect->intValue) : nullptr)
            unitSkill.push_back({UnitSkillCalc::InitSkill(*row, NoSkin), effect->targetPer, effect->actionType});
}

void UnitPassive::PassiveCount(MultiPlayUnitChangeInfo& delta)
{
    // Adding in 64 bits keeps a count of 2147483647 from overflowing before it is brought back
    // into range.
    for (std::int32_t* uses : {&Count, &chainCount, &turnCount})
        *uses = Saturate32(std::int64_t{*uses} + 1);
    delta.ChageUnitPassive(*this);
}
