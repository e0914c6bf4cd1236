/*
 * Creates buffs, decides whether a holder refuses them, and runs them down. InitBuff and CopyBuff
 * fill a buff and pass it to Start, which asks CheckImmune, sets the id, holder, creator and
 * shield, and hands it to AddBuffCalc. TurnBuff, TickBuff and CounBuff each lower a counter of
 * their own through CountDown. What changes goes into a delta as a packet, and InitSyncBuff writes
 * such a packet back into a buff.
 */
#include "battle/units/unit_buff.h"

#include "battle/core/battle.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/buff_rows.h"
#include "battle/units/chance.h"
#include "battle/units/held_buffs.h"
#include "battle/units/play_log.h"
#include "battle/units/play_object_id.h"
#include "battle/units/unit_stats.h"
#include "content/rows/battle/skill_effect_rows.h"
#include "data/rules/heroes/buffs.h"

namespace {

// Takes one off. False when none is left; otherwise the buff goes into the delta.
bool CountDown(const UnitBuff& buff, std::int32_t& left, MultiPlayUnitChangeInfo& delta)
{
    // `left` is a counter inside the buff itself, so it has to be lowered before the packet is
    // made, or the packet would carry the old number. A counter of 3 becomes 2 and is noted; one
    // of 1 becomes 0 and ends the buff without a packet.
    left = Saturate32(std::int64_t{left} - 1);
    if (left < 1)
        return false;
    delta.changeBuff.push_back(UnitBuffPacket::Of(buff));
    return true;
}

// The order of the list matters: the first type that is held is the one reported.
std::optional<UnitBuffType> FirstHeld(const BasePlayUnit& holder, std::initializer_list<UnitBuffType> types)
{
    for (const auto type : types)
        if (ContainsBuff(holder, type))
            return type;
    return std::nullopt;
}

// By one of these buffs, or else by a draw against the holder's resistance.
std::optional<UnitBuffType> RefuseDebuff(const BasePlayUnit& holder, const BasePlayUnit* useUnit,
                                         std::initializer_list<UnitBuffType> immunities)
{
    // A held immunity settles the matter before anything is drawn.
    if (const auto immunity = FirstHeld(holder, immunities))
        return immunity;
    // The user's precision is taken off the holder's resistance: 0.3 less 0.1 leaves 0.2, and a
    // draw below 0.2 refuses. Without a user the whole resistance counts. A lucky draw is reported
    // as DebuffImmune, just like the buff of that name.
    const float resistance = GetAttackCCImmune(holder, useUnit) - (useUnit ? GetCCImmunePrecision(*useUnit) : 0);
    return DrawFineChance() < resistance ? std::optional(UnitBuffType::DebuffImmune) : std::nullopt;
}

std::optional<UnitBuffType> RefuseKind(BuffStateType kind, const BasePlayUnit& holder, const BasePlayUnit* useUnit)
{
    using enum UnitBuffType;
    switch (kind) {
    case BuffStateType::Buff:
    case BuffStateType::CountBuff:
    case BuffStateType::TickBuff: return FirstHeld(holder, {BuffImmune});
    case BuffStateType::DotHeal: return FirstHeld(holder, {BuffImmune, HealImmune});
    case BuffStateType::Debuff:
    case BuffStateType::CountDebuff: return RefuseDebuff(holder, useUnit, {DebuffImmune});
    case BuffStateType::DotDamage: return RefuseDebuff(holder, useUnit, {DebuffImmune, DotDamageImmune});
    // Kinds that are not listed, such as Absolute, AbsoluteDebuff, CountTurnBuff and the stigmas,
    // are not refused by kind. CheckImmune may still refuse them by type.
    default: return std::nullopt;
    }
}

// Starts a buff whose turns, counts and values are set.
void Start(const Ref<UnitBuff>& buff, BasePlayUnit& holder, Link<BasePlayUnit> creator, MultiPlayUnitChangeInfo& delta,
           SkillActions& actions)
{
    if (creator && PlayLog::IsSkillTest(holder))
        PlayLog::Line(holder, "skilltest CCImmun - {} Defence CCImmune : {} - Attack CCImmunePrecision : {}", holder,
                      GetAttackCCImmune(holder, creator.Get()), GetCCImmunePrecision(*creator));
    // A refusal shows the immunity in the delta and drops the buff before it has taken an id.
    if (const auto immunity = CheckImmune(buff->BuffType, holder, creator.Get()))
        return delta.AddSkillUnitBuff(*immunity, BuffSkillColorType::None);

    buff->uidBuff = TakePlayObjectID();
    buff->TargetUnit = &holder;
    buff->CreateUnit = creator;
    // The action in which a unit gives itself a buff doesn't count against it.
    if (creator.Get() == &holder)
        buff->tickBuff = Saturate32(std::int64_t{buff->tickBuff} + 1);

    // Shields are measured by the giver's attack or maximum HP, not the holder's, unless there is
    // no giver. A giver with 1000 maximum HP and an effect value of 0.2 makes a Shield of 200.
    BasePlayUnit& source = creator ? *creator : holder;
    if (buff->BuffType == UnitBuffType::ShieldAPPer)
        buff->sheild = buff->maxSheild = GetAttackAP(source) * buff->GetEffectValue();
    if (buff->BuffType == UnitBuffType::Shield)
        buff->sheild = buff->maxSheild = static_cast<float>(source.GetMaxHP() * buff->GetEffectValue());
    AddBuffCalc(holder, buff, delta, actions);
}

} // namespace

// The state and the row are looked up once, from the type. Changing BuffType later would leave
// both behind.
UnitBuff::UnitBuff(UnitBuffType type) : BuffType(type), state(BMUnit::CheckBuffState(type)), row(&BuffRowOf(type)) {}

float UnitBuff::GetEffectValue() const
{
    // Each stack adds EffectPer, up to EffectPer2: 0.1 with a Count of 4 gives 0.4, and a limit of
    // 0.3 cuts it to 0.3. A limit of -1 or less means none. The multiplier and the row's scaling
    // don't apply to this kind.
    if (state == BuffStateType::StigmaOverlapEffect) {
        const float stacked = EffectPer * static_cast<float>(Count);
        return EffectPer2 <= -1 ? stacked : std::min(stacked, EffectPer2);
    }
    const float value = EffectPer * effectValueMulCount;
    return row->scaleValue ? row->scaleValue(*this, value) : value;
}

bool UnitBuff::TurnBuff(MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    using Kind = BuffStateType;
    // These kinds don't run by turns. The count and tick kinds are lowered in CounBuff and
    // TickBuff; the stigmas are lowered in none of the three.
    if (state == Kind::Stigma || state == Kind::CountBuff || state == Kind::CountDebuff || state == Kind::StigmaOverlapEffect ||
        state == Kind::TickBuff)
        return true;
    // Runs before the countdown, so the buff still takes effect in its last turn.
    if (row->turnCheck)
        row->turnCheck({*this, *TargetUnit, delta, actions});
    // Absolute kinds had their effect above but never run out. A CountTurnBuff is lowered here and
    // in CounBuff too, and ends with whichever runs out first.
    if (state == Kind::Absolute || state == Kind::AbsoluteDebuff || CountDown(*this, Turn, delta))
        return true;
    // A revival buff that runs out sets the same counter that Revive sets by default.
    if (BuffType == UnitBuffType::BuffPhoenix || BuffType == UnitBuffType::YellowOath)
        TargetUnit->AddSkillNeedUnitState(SkillNeedUnitState::PhinixState);
    return false;
}

bool UnitBuff::TickBuff(MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    if (state != BuffStateType::TickBuff)
        return true;
    if (row->turnCheck)
        row->turnCheck({*this, *TargetUnit, delta, actions});
    return CountDown(*this, tickBuff, delta);
}

bool UnitBuff::CounBuff(MultiPlayUnitChangeInfo& delta)
{
    using enum BuffStateType;
    return (state != CountBuff && state != CountDebuff && state != CountTurnBuff) || CountDown(*this, Count, delta);
}

void UnitBuff::InitSyncBuff(const UnitBuffPacket& packet, BasePlayUnit& holder)
{
    // Moves the shared counter past this id, so that a buff or passive made here later can't get
    // the same one.
    ReservePlayObjectID(packet.uidBuff);
    uidBuff = packet.uidBuff;
    Turn = packet.Turn;
    Count = packet.Count;
    tickBuff = packet.tickBuff;
    maxTurn = packet.maxTurn;
    maxCount = packet.maxCount;
    maxtickBuff = packet.maxtickBuff;
    groupID = packet.groupID;
    EffectPer = packet.EffectPer;
    EffectPer2 = packet.EffectPer2;
    effectValueMulCount = packet.effectValueMulCount;
    sheild = packet.sheild;
    maxSheild = packet.maxSheild;
    addTurn = packet.addTurn;
    damageReflection = packet.damageReflection;
    // A holder that is already set marks a buff that was synced or started before. The type is not
    // taken from the packet, so a new buff must have been created with the right one.
    if (TargetUnit)
        return;

    TargetUnit = &holder;
    CreateUnit = holder.battle->GetUnit(packet.createUnit.team, packet.createUnit.position);
}

// The general refusal comes first, then the immunity to the one type, so a Sturn that passes the
// draw can still meet SturnImmune. Since a debuff draws on each call, asking twice may give two
// answers.
std::optional<UnitBuffType> CheckImmune(UnitBuffType type, const BasePlayUnit& holder, const BasePlayUnit* useUnit)
{
    if (const auto immunity = RefuseKind(BMUnit::CheckBuffState(type), holder, useUnit))
        return immunity;
    using enum UnitBuffType;
    switch (type) {
    case Sturn: return FirstHeld(holder, {SturnImmune});
    case Petrification: return FirstHeld(holder, {PetrificationImmune});
    case Freezing: return FirstHeld(holder, {FreezingImmune});
    case Silence: return FirstHeld(holder, {SilenceImmune});
    default: return std::nullopt;
    }
}

void InitBuff(UnitBuffType type, const UnitSkillPartData& part, BasePlayUnit& holder, Link<BasePlayUnit> creator,
              float effectValueMulCount, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    const auto buff = UnitBuff::CreateBuff(type);
    // The max fields keep the starting numbers, from which CopyBuff refills a copy.
    buff->Turn = buff->maxTurn = part.turn;
    buff->Count = buff->maxCount = part.count;
    buff->tickBuff = buff->maxtickBuff = part.tickBuff;
    buff->groupID = part.GroupID;
    buff->EffectPer = part.EffectPer;
    buff->EffectPer2 = part.EffectPer2;
    buff->effectValueMulCount = effectValueMulCount;
    Start(buff, holder, creator, delta, actions);
}

void CopyBuff(const UnitBuff& buff, BasePlayUnit& holder, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    const auto copy = Ref<UnitBuff>::Of(buff);
    copy->Turn = buff.maxTurn;
    copy->Count = buff.maxCount;
    // Drops the multiplier of the original: a value of 0.1 that was tripled counts as 0.1 again,
    // before any scaling by the row.
    copy->effectValueMulCount = 1;
    copy->damageReflection = 0;
    copy->addTurn = false;
    // The holder is also the creator, so a shield is measured anew by the holder's own stats, and
    // the holder's own precision counts in the draw.
    Start(copy, holder, &holder, delta, actions);
}
