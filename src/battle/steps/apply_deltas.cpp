/*
 * Writes the results of a step into the units and teams of the battle and publishes what has
 * changed. SyncChangeUnit looks up the unit of a delta, and ApplyDelta writes HP, SP, buffs and
 * passives before it goes on to the nested deltas, each of which takes the same path. The unit's
 * unitCalcChangeID keeps an older delta from overwriting newer HP, though its numbers and events
 * still go out. InitSyncUnitAbility does without that check and replaces the state from a full
 * record.
 */
#include "battle/steps/apply_deltas.h"

#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/multi_play_unit_info.h"
#include "battle/steps/play_skill_action_packet.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_passive.h"

namespace {

void SetHP(BasePlayUnit& unit, double hp, bool isDie)
{
    // The played and the calculated values are set together, so later calculations start from what
    // has been played.
    unit.currentHP = unit.calcHP = hp;
    unit.isRealDie = unit.isCalcDie = isDie;
}

// An erased buff never comes back.
void AddSyncBuff(BasePlayUnit& unit, const UnitBuffPacket& packet)
{
    if (IsErasedBuff(unit, packet.uidBuff))
        return;
    // A buff already held under this uid is updated in place, so a second packet does not add a
    // second buff.
    if (const auto held = GetBuffUID(unit, packet.uidBuff))
        return held->InitSyncBuff(packet, unit);
    const auto buff = UnitBuff::CreateBuff(packet.BuffType);
    buff->InitSyncBuff(packet, unit);
    unit.currentBuff.push_back(buff);
}

// The floating numbers show all that a step has done so far.
void CountForNumbers(BasePlayUnit& unit, const MultiPlayUnitChangeInfo& delta)
{
    if (delta.isChangeHP == ChangetHPType::Heal)
        unit.AddSkillNeedUnitState(SkillNeedUnitState::TotalHeal, Truncate(delta.changeHP));
    if (delta.isChangeHP != ChangetHPType::Damage)
        return;
    // Damage comes as a negative change, so -250 adds 250 to the total.
    unit.AddSkillNeedUnitState(SkillNeedUnitState::ViewTotalDamage, Truncate(-delta.changeHP));
    if (delta.critical)
        unit.AddSkillNeedUnitState(SkillNeedUnitState::ViewTotalcritical);
}

void ApplyHP(Battle& battle, BasePlayUnit& unit, const Ref<MultiPlayUnitChangeInfo>& delta, bool isNewest)
{
    const bool changesHP = delta->isChangeHP != ChangetHPType::None;
    // A turn's end sums up damage and heals under the kind of the last. Shown is what they come to.
    if (changesHP && delta->changeHP != 0)
        delta->isChangeHP = delta->changeHP > 0 ? ChangetHPType::Heal : ChangetHPType::Damage;
    // If the unit stands at id 12 and a delta with id 11 arrives, HP, death and dieCount stay as
    // they are. The id moves up only with a change of HP.
    if (changesHP && isNewest) {
        unit.unitCalcChangeID = delta->unitCalcChangeID;
        SetHP(unit, delta->currentHP, delta->isDie);
        unit.dieCount = delta->unitDieCount;
    }
    // It only grows, and the actions of a turn's end are played after the delta that has counted the turn.
    unit.liveCount = std::max(unit.liveCount, delta->unitLiveCount);

    CountForNumbers(unit, *delta);
    unit.OnChange.Publish(delta);
    // OnChange goes out for each delta, the events below only for one that changes HP.
    if (!changesHP)
        return;
    unit.OnChangeHP.Publish(Truncate(delta->changeHP));
    battle.mode->OnChangeHP(battle, unit, Truncate(delta->changeHP));
    AddHPView(battle, unit);
}

void ApplyBuffs(BasePlayUnit& unit, const MultiPlayUnitChangeInfo& delta)
{
    if (delta.changeBuff.empty() && delta.removeBuff.empty())
        return;
    // Changes come before removals, so a buff named in both lists ends up gone.
    for (const auto& buff : delta.changeBuff)
        AddSyncBuff(unit, buff);
    for (const std::int32_t uid : delta.removeBuff)
        EraseBuff(unit, uid);
    unit.OnChangeBuff.Publish();
}

void ApplyDelta(Battle& battle, BasePlayUnit& unit, const Ref<MultiPlayUnitChangeInfo>& delta)
{
    // Must be read before ApplyHP, which raises the unit's id to that of the delta. Compared
    // afterwards, the newest delta would look old and its pattern would be lost.
    const bool isNewest = delta->unitCalcChangeID > unit.unitCalcChangeID;
    ApplyHP(battle, unit, delta, isNewest);
    // SP, buffs and passives are written from an older delta too; only HP and the pattern depend
    // on isNewest.
    if (delta->isChangeSP)
        SetSP(unit, delta->changeSKP);
    ApplyBuffs(unit, *delta);
    AddSyncPassives(battle, unit.passives, delta->changePassive);
    if (isNewest)
        unit.pattern = delta->pattern;
    for (const auto& nested : delta->changeUnit)
        SyncChangeUnit(battle, nested);
}

} // namespace

void SyncChangeUnit(Battle& battle, const Ref<MultiPlayUnitChangeInfo>& delta)
{
    // A client that takes over must go on with ids that no unit has seen.
    if (delta->unitCalcChangeID >= battle.unitCalcChangeID && !battle.IsRoomManager())
        battle.unitCalcChangeID = delta->unitCalcChangeID + 1;

    // With the battle's next id at 40, a delta with id 45 has moved it to 46 by now, even if its
    // unit is not found. A delta of team None is dropped without a log line.
    if (const auto unit = battle.GetUnit(*delta))
        ApplyDelta(battle, *unit, delta);
    else if (delta->team != UnitTeam::None)
        Log::Info("a delta names no unit: {}, {}", delta->team, delta->position);
}

void EffectSyncUnitActionPart(Battle& battle, const PlayTargetSkillPartPacket& part)
{
    for (const auto& delta : part.teamChangeInfo) {
        if (const auto team = battle.GetBaseTeam(delta->team))
            team->SetSyncInfo(*delta);
        else
            Log::Info("a delta names no team: {}", delta->team);
    }
    for (const auto& delta : part.unitTagetPacket)
        SyncChangeUnit(battle, delta);
}

void InitSyncUnitAbility(Battle& battle, BasePlayUnit& unit, const MultiPlayUnitInfo& record)
{
    unit.unitTurnCount = record.unitTurnCount;
    unit.baseAbility[ToInt(EUnitAbilityType::HP)] = record.maxHP;
    SetHP(unit, record.currentHP, record.isDie);
    unit.dieCount = record.unitDieCount;
    unit.liveCount = record.unitLiveCount;
    // The amount is 0 because the state is taken over, not changed by a hit or a heal.
    unit.OnChangeHP.Publish(0);
    SetSP(unit, record.currentSKP);

    // Buffs that the record does not name are dropped first; the loop below then updates those
    // that stay and adds the new ones.
    std::erase_if(unit.currentBuff, [&](const auto& held) {
        return std::ranges::count(record.buff, held->uidBuff, &UnitBuffPacket::uidBuff) == 0;
    });
    for (const auto& buff : record.buff)
        AddSyncBuff(unit, buff);
    unit.OnChangeBuff.Publish();
    AddSyncPassives(battle, unit.passives, record.passive);
}

void AddSyncPassives(Battle& battle, std::vector<Ref<UnitPassive>>& held, const std::vector<Ref<UnitPassivePacket>>& packets)
{
    // Nothing is removed here: a passive that the packets do not name stays as it is.
    for (const auto& packet : packets) {
        const auto known =
            std::ranges::find_if(held, [&](const auto& passive) { return passive->uidPassive == packet->uidPassive; });
        if (known != held.end())
            (*known)->SyncPassive(*packet);
        else
            held.emplace_back(Ref<UnitPassive>::Make())->InitPassive(&battle, *packet);
    }
}

void AddHPView(Battle& battle, BasePlayUnit& unit)
{
    // The exchange stores the new state and yields the old one, so a fall or a rise is told once.
    // A second delta for a unit that is already down publishes no second OnDie and counts no
    // further goal.
    const bool wasDown = std::exchange(unit.isViewDie, unit.isRealDie);
    if (unit.isRealDie && !wasDown) {
        unit.OnDie.Publish(&unit);
        if (unit.IsAlly())
            battle.mode->AddInstanceGoal(InstanceGoalType::CountUnitDie);
    }
    if (!unit.isRealDie && wasDown)
        unit.OnResurrection.Publish(&unit);
    unit.OnChangeHud.Publish(unit.teamType);
}
