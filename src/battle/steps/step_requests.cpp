/*
 * Turns what the battle has computed into packets and gives them to the route. Requests that carry
 * unit deltas first run SettleStates, which overwrites the noted states with those that the units
 * and teams hold at this moment, so such a request must come after all the computing of its step.
 * The payloads are const, but their deltas are held by reference, so the caller's own deltas
 * change too.
 */
#include "battle/steps/step_requests.h"

#include "base/record_lists.h"
#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_passive.h"

using enum PlayPacketClassType;

namespace {

using Deltas = std::vector<Ref<MultiPlayUnitChangeInfo>>;

// A step is not played in the order in which it was computed, and it may note the same buff several times. So that the last note
// to be played is right, all of them tell the state in which the step leaves the SP, the mana, the buff or the passive.
void SettleStates(const Battle& battle, const Deltas& deltas)
{
    for (const auto& delta : deltas) {
        // Nested deltas come first, so they are settled even when this delta's own unit isn't
        // found and the rest is skipped.
        SettleStates(battle, delta->changeUnit);
        const auto unit = battle.GetUnit(*delta);
        if (!unit)
            continue;
        if (delta->isChangeSP)
            delta->changeSKP = unit->currentSKP;
        // If a buff was noted with Count 3 and then 2, and is now held with 2, both notes end up
        // with 2. A buff that is no longer held isn't found and keeps its note.
        for (auto& noted : delta->changeBuff)
            if (const auto held = GetBuffUID(*unit, noted.uidBuff))
                noted = UnitBuffPacket::Of(*held);
        // Only the three counters are brought up to date; the rest of the note stays as it was
        // written.
        for (const auto& noted : delta->changePassive)
            if (const auto held = FindBy(unit->passives, &UnitPassive::uidPassive, noted->uidPassive))
                std::tie(noted->passiveCount, noted->passiveChainCount, noted->passiveTurnCount) =
                    std::tie(held->Count, held->chainCount, held->turnCount);
    }
}

void SettleStates(const Battle& battle, const std::vector<Ref<PlaySkillActionPacket>>& actions)
{
    for (const auto& action : actions) {
        SettleStates(battle, Deltas{action->skillUnit});
        for (const auto& part : action->addAction) {
            SettleStates(battle, part->unitTagetPacket);
            for (const auto& delta : part->teamChangeInfo)
                if (const auto team = battle.GetBaseTeam(delta->team))
                    delta->currentMana = team->currentMana.Value();
        }
    }
}

void SettleStates(const Battle& battle, const NextPlayChainSyncPacket& step)
{
    SettleStates(battle, Deltas{step.nextPlayChainUnit, step.lastPlayChainUnit});
    SettleStates(battle, step.actionSkill);
}

template<class Payload> void Send(Battle& battle, PlayPacketClassType type, const Payload& payload)
{
    battle.route->Send(battle, PlayGamePacket::Of(type, payload));
}

} // namespace

void PlayGameReq(Battle& battle)
{
    Send(battle, EStartSyncAllInfo, StartSyncAllInfo::Of(battle));
}

void StartTurnReq(Battle& battle)
{
    Send(battle, EStartBtnSyncInfo, ControlChainSyncInfo{MultiPlayTeamInfo::Of(battle, battle.myTeam)});
}

void StartUnitReq(Battle& battle, const NextPlayChainSyncPacket& step)
{
    SettleStates(battle, step);
    Send(battle, ENextPlayChainSyncInfo, step);
}

// Payload and settling are the same as in StartUnitReq, and the queue plays both with
// StartActionUnitNot. The class still matters, since a wait ends only with the class that the
// route awaits.
void NextTurnUnitReq(Battle& battle, const NextPlayChainSyncPacket& step)
{
    SettleStates(battle, step);
    Send(battle, ENextTurnUnitSyncInfo, step);
}

void NextWaitUnitReq(Battle& battle, UnitTeam team)
{
    Send(battle, ENextUnitWaitNot, NextUnitWaitNot{team});
}

void NextWaveReq(Battle& battle, const NextWaveSyncPacket& turnEnd)
{
    SettleStates(battle, turnEnd.changeUnit);
    SettleStates(battle, turnEnd.turnActionSkill);
    Send(battle, ENextWaveSyncInfo, turnEnd);
}

void NextTurnReq(Battle& battle, const NextTrunSyncPacket& turn)
{
    SettleStates(battle, turn.changeUnit);
    SettleStates(battle, turn.turnActionSkill);
    Send(battle, ENextTrunSyncInfo, turn);
}

void SelectTarget(Battle& battle, const SelectTargetPacket& choice)
{
    Send(battle, ESelectTarget, choice);
}

void EndGameReq(Battle& battle)
{
    auto end = EndGameSyncPacket::Of(battle);
    // On a live route the winner follows from this client's result: Won gives Ally, any other
    // value gives Enermy. Elsewhere the value from EndGameSyncPacket::Of stands.
    if (battle.route->IsLive())
        end.winTeamType = end.dungeonClear == DungeonClear::Won ? TeamType::Ally : TeamType::Enermy;
    Send(battle, EEndGameSyncInfo, end);
}
