/*
 * Drives a turn through its beginning, the steps of its units and its end, which is reached once
 * the chain list is empty. Each step first tells the route which packet is awaited, and only the
 * room manager of a battle that has not ended goes on to compute it. Computing changes the battle
 * itself and notes the same changes in a step record, which is then sent as a request. Passives
 * put their actions into lists of that record, so the order in which the lists are filled and
 * resolved matters.
 */
#include "battle/core/turn_loop.h"

#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/control_step.h"
#include "battle/core/dealing.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/next_play_chain_sync.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_buff.h"
#include "data/rules/events/locks.h"

using enum PlayPacketClassType;

namespace {

// Says which packet the loop needs now, and answers whether this client is to compute it.
bool Await(Battle& battle, PlayPacketClassType type, const char* step = __builtin_FUNCTION())
{
    // The route is told on every client, whatever the answer below. A false answer only means that
    // the caller has nothing to compute.
    battle.route->CheckMultySyncNot(battle, type);
    battle.LogStep(step);
    return battle.IsRoomManager() && !battle.hasEnded;
}

NextPlayChainSyncPacket RM_NextPlayChain(Battle& battle)
{
    battle.LogStep();
    // The chain list is copied before the unit acts, so the packet holds it as it stood when the
    // step began.
    NextPlayChainSync step{.actionSkillBlock = MultiPlayChainInfo::Of(battle.board.PlayChainList())};
    // Needs at least one block. Both callers make sure of that with CheckNextTurn.
    const ChainBlock& block = *battle.board.PlayChainList().front();
    if (block.playUnit)
        RM_NextPlayChainUnitNotNull(battle, block.currentChainSkill, *block.playUnit, step);
    else {
        // A block without a unit still fills both change records, with empty ones, so that the
        // packet has the same shape.
        step.uidAccount = -1;
        step.nextPlayChainUnit = step.lastPlayChainUnit = Ref<MultiPlayUnitChangeInfo>::Make();
    }
    return NextPlayChainSyncPacket::Of(step);
}

void FirePassives(Battle& battle, UnitPassiveCheckTime time, NextTrunSync& turn, SkillActions& actions)
{
    for (const auto& unit : battle.unitScriptList)
        EffectPassiveSkillCalc(*unit, time, nullptr, nullptr, turn.GetUnitTarget(*unit), actions, true);
}

// In a raid, every turn that a monster survives strengthens the boss.
void RM_CheckLiveCount(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    for (const auto& unit : battle.GetLiveUnit(TeamType::Enermy))
        if (!unit->isBoss && battle.currentTurn > 0) {
            // Added in 64 bits and then limited, so a count near the top of the 32-bit range stays
            // there instead of turning negative.
            unit->liveCount = Saturate32(std::int64_t(unit->liveCount) + unit->dieCountPoint);
            turn.GetUnitTarget(*unit).unitLiveCount = unit->liveCount;
        }
}

// And the fallen ones come back.
void RM_Resurrection(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    for (const auto& unit : battle.unitScriptList) {
        if (!unit->IsEnermy() || !unit->IsDie())
            continue;
        // The unit's entry in the packet collects the buffs to remove, the reset passive counts
        // and the HP, recorded as a heal, so that the other clients can raise it too.
        auto& delta = turn.GetUnitTarget(*unit);
        unit->calcHP = unit->currentHP = unit->GetMaxHP();
        unit->isCalcDie = unit->isRealDie = false;
        for (const auto& buff : unit->currentBuff)
            delta.removeBuff.push_back(buff->uidBuff);
        PassiveInitCount(*unit, delta);
        RecordHP(*unit, ChangetHPType::Heal, delta);
    }
}

void RM_CountTurn(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    // The number is raised before it is copied: a battle at turn 0 sends 1. The fallen are counted
    // as well, and TakeBackTurn has to cover the same units.
    turn.countTurn = ++battle.currentTurn;
    for (const auto& unit : battle.unitScriptList)
        turn.GetUnitTarget(*unit).unitTurnCount = ++unit->unitTurnCount;
}

// It is counted again when it really begins.
void TakeBackTurn(Battle& battle)
{
    // If a wave falls to the first actions of turn 5, the count returns to 4, and RM_CountTurn
    // makes it 5 again.
    --battle.currentTurn;
    for (const auto& unit : battle.unitScriptList)
        --unit->unitTurnCount;
}

void GainMana(Battle& battle)
{
    for (const auto& team : battle.teamInfo) {
        const float bonus = team->GetPassivePer(team->selectUnit.Get(), PassiveEffectType::Effect_NotDuplication_AddMana,
                                                UnitPassiveCheckTime::Passive_All);
        // The fraction of the bonus is dropped: a base of 3 and a bonus of 1.9 give 4.
        ChangeMana(battle, team->team, Saturate32(std::int64_t(battle.changeManaCount) + Truncate(bonus)));
    }
}

// Last of all, since the other clients take it after the turn's first actions, which may have changed the mana.
void NoteTeamsAndBars(const Battle& battle, NextTrunSync& turn)
{
    for (const auto& team : battle.teamInfo) {
        auto& delta = turn.GetTeamTarget(*team);
        delta.currentMana = team->currentMana.Value();
        delta.controlSkillBlock = MultiPlayChainInfo::Of(battle.board.GetTeamControlChain(team->team));
    }
    turn.activeSkillSlot = MultiPlayChainInfo::Of(battle.board.PlayChainList());
}

// False when the mode has ended the battle.
bool BeginTurn(Battle& battle, NextTrunSync& turn)
{
    // The mode's two hooks stand on either side of the count: this one still sees the last turn's
    // number, the next one the new number.
    if (!battle.mode->RM_PreNextTurnBegin(battle, turn))
        return false;
    RM_CountTurn(battle, turn);
    if (!battle.mode->RM_NextTurnBegin(battle, turn))
        return false;
    // The fallen rise before the teams are set up and the starting passives fire, so both already
    // find them standing.
    if (battle.IsWorldRaid())
        RM_Resurrection(battle, turn);

    SetTeamInfo(battle);
    // Turn 1 brings no mana; turn 2 is the first that does.
    if (battle.currentTurn > 1)
        GainMana(battle);
    if (battle.inGameMode == InGameMode::ChainMode)
        battle.mode->RM_CreateChainMode(battle, turn);
    RM_TurnStart(battle, turn);
    NoteTeamsAndBars(battle, turn);
    return true;
}

} // namespace

void RM_NextTurn(Battle& battle)
{
    const bool computes = Await(battle, ENextTrunSyncInfo);
    // Done on every client of a live raid, not just on the one that computes, and therefore placed
    // before the return below.
    if (battle.IsLiveWorldRaid() && !BMEvent::CheckSystemFunctionOff(SystemFunction::RepeatingTheTarget))
        RepeatSelectTarget(battle);
    if (!computes)
        return;
    if (battle.checkGameEnd)
        return EndGameReq(battle);

    NextTrunSync turn;
    // If a hook of the mode has ended the battle, no turn is sent from here.
    if (!BeginTurn(battle, turn))
        return;
    // The starting passives may have felled units, so the outcome is checked before the turn is
    // announced.
    battle.mode->CheckGameEnd(battle);
    // Other clients await the turn, and would not take a wave in its place.
    const bool hasFelledWave = !battle.checkGameEnd && battle.dungeonClear == DungeonClear::NextWave && !battle.route->IsLive();
    if (!battle.checkGameEnd && !hasFelledWave) {
        battle.mode->AddInstanceGoal(InstanceGoalType::CountTurn);
        return NextTurnReq(battle, NextTrunSyncPacket::Of(turn));
    }

    // The turn's first actions have left nobody to fight. They are played as the end of the last one, and its number is given
    // anew.
    if (!battle.checkGameEnd || battle.currentTurn > 1) // no battle takes less than one
        TakeBackTurn(battle);
    // The wave packet below follows in both cases, since it carries the actions that felled the
    // last units.
    if (battle.checkGameEnd)
        EndGameReq(battle);
    else
        battle.mode->RM_NextWave(battle, turn);
    turn.preTurnActionSkill = turn.nextTurnActionSkill;
    NextWaveReq(battle, NextWaveSyncPacket::Of(turn));
}

void RM_StartUnit(Battle& battle)
{
    // Tested before Await, because with an empty list the packet to expect is that of the turn's
    // end, not that of a unit.
    if (CheckNextTurn(battle))
        return RM_CheckNextWave(battle);
    if (Await(battle, ENextPlayChainSyncInfo))
        StartUnitReq(battle, RM_NextPlayChain(battle));
}

void RM_NextTurnUnit(Battle& battle)
{
    if (CheckNextTurn(battle))
        return RM_CheckNextWave(battle);
    if (!Await(battle, ENextTurnUnitSyncInfo))
        return;
    battle.multyState = MultyPlayGamePartState::Action;
    // Judges what the previous unit has left behind, so that no further block is computed once the
    // battle is decided.
    battle.mode->CheckGameEnd(battle);
    if (battle.checkGameEnd)
        return EndGameReq(battle);
    NextTurnUnitReq(battle, RM_NextPlayChain(battle));
}

void RM_CheckNextWave(Battle& battle)
{
    if (!Await(battle, ENextWaveSyncInfo))
        return;
    NextTrunSync turn;
    // The actions of the ending passives are resolved before the buffs age. Ageing adds new
    // actions to the same list, which is why it is resolved a second time.
    RM_TurnEnd(battle, turn);
    RM_TurnSkill(battle, turn.preTurnActionSkill);
    RM_TurnBuff(battle, turn);
    RM_TurnSkill(battle, turn.preTurnActionSkill);
    // Comes after both rounds of actions, so a monster that falls to the last of them gains
    // nothing.
    if (battle.IsWorldRaid())
        RM_CheckLiveCount(battle, turn);

    battle.mode->CheckGameEnd(battle);
    // The new wave is written into the same record, so it travels together with the actions that
    // ended the turn.
    if (!battle.checkGameEnd && battle.dungeonClear == DungeonClear::NextWave)
        battle.mode->RM_NextWave(battle, turn);
    NextWaveReq(battle, NextWaveSyncPacket::Of(turn));
}

bool CheckNextTurn(const Battle& battle)
{
    return battle.board.PlayChainList().empty();
}

void RM_TurnEnd(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    FirePassives(battle, UnitPassiveCheckTime::Active_EndTurn, turn, turn.preTurnActionSkill);
}

void RM_TurnStart(Battle& battle, NextTrunSync& turn)
{
    FirePassives(battle, UnitPassiveCheckTime::Active_StartTurn, turn, turn.nextTurnActionSkill);
}

void RM_TurnBuff(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    // Each pass covers all units before the next one starts, and asks anew who is alive, so a unit
    // that falls in one pass is left out of the following ones.
    const auto forEachLiving = [&](auto action) {
        for (const auto& unit : battle.unitScriptList)
            if (auto& delta = turn.GetUnitTarget(*unit); !unit->IsDie())
                action(*unit, delta);
    };
    forEachLiving(PassiveInitTurnCount);
    forEachLiving([&](BasePlayUnit& unit, auto& delta) { TurnBuffSealSoul(unit, delta, turn.preTurnActionSkill); });
    forEachLiving([&](BasePlayUnit& unit, auto& delta) {
        PassiveSyncCount(unit, delta);
        TurnBuff(unit, delta, turn.preTurnActionSkill);
    });

    for (const auto& unit : battle.unitScriptList) {
        unit->ClearDamageStringEffectValue();
        // The buffs of the fallen don't age, so nothing else would note it.
        const auto buff = GetBuff(*unit, UnitBuffType::DamageReflection);
        // The stored damage is cleared here, and the buff is sent only if there was something to
        // clear.
        if (buff && std::exchange(buff->damageReflection, 0) != 0)
            turn.GetUnitTarget(*unit).ChangeSkillUnitBuff(*buff);
    }
}
