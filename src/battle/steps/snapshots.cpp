// How the records of a step are made from the living battle.

#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/next_play_chain_sync.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_passive.h"

namespace {

// Serves units and teams alike. Keeps the order of the passives, and each entry must be set, since
// it is dereferenced.
std::vector<Ref<UnitPassivePacket>> PacketsOf(const std::vector<Ref<UnitPassive>>& passives)
{
    std::vector<Ref<UnitPassivePacket>> packets;
    packets.reserve(passives.size());
    for (const auto& passive : passives)
        packets.push_back(UnitPassivePacket::Of(*passive));
    return packets;
}

// Used for the units on the field and for those still waiting, so both lists travel in the same
// form.
std::vector<MultiPlayUnitInfo> RecordsOf(const UnitList& units)
{
    std::vector<MultiPlayUnitInfo> records;
    records.reserve(units.size());
    for (const auto& unit : units)
        records.push_back(MultiPlayUnitInfo::Of(*unit));
    return records;
}

} // namespace

// Null gives the default packet. The buffs rely on this, as their target or creator may be
// missing.
UnitTargetPacket UnitTargetPacket::Of(const BasePlayUnit* target)
{
    return target ? UnitTargetPacket{target->team, target->position} : UnitTargetPacket{};
}

// A buff's links to other units can't travel as pointers, so both become a team and a position, by
// which the receiver can look them up. The remaining values are copied as they stand at this
// moment.
UnitBuffPacket UnitBuffPacket::Of(const UnitBuff& buff)
{
    return {
        .uidBuff = buff.uidBuff,
        .BuffType = buff.BuffType,
        .Turn = buff.Turn,
        .Count = buff.Count,
        .tickBuff = buff.tickBuff,
        .maxTurn = buff.maxTurn,
        .maxCount = buff.maxCount,
        .maxtickBuff = buff.maxtickBuff,
        .groupID = buff.groupID,
        .sheild = buff.sheild,
        .maxSheild = buff.maxSheild,
        .effectValueMulCount = buff.effectValueMulCount,
        .damageReflection = buff.damageReflection,
        .EffectPer = buff.EffectPer,
        .EffectPer2 = buff.EffectPer2,
        .addTurn = buff.addTurn,
        .targetUnit = UnitTargetPacket::Of(buff.TargetUnit.Get()),
        .createUnit = UnitTargetPacket::Of(buff.CreateUnit.Get()),
    };
}

// Three counters change their names on the way: Count, chainCount and turnCount become
// passiveCount, passiveChainCount and passiveTurnCount.
Ref<UnitPassivePacket> UnitPassivePacket::Of(const UnitPassive& passive)
{
    return Ref<UnitPassivePacket>::Of({
        .uidPassive = passive.uidPassive,
        .isDieActive = passive.isDieActive,
        .isIgnoredPassiveLock = passive.isIgnoredPassiveLock,
        .effectStringGreen = passive.effectStringGreen,
        .passiveCount = passive.Count,
        .passiveChainCount = passive.chainCount,
        .passiveTurnCount = passive.turnCount,
        .effectStringID = passive.effectStringID,
        .randPassive = passive.randPassive,
        .targetGroup = passive.targetGroup,
        .activeGroup = passive.activeGroup,
        .effectGroup = passive.effectGroup,
    });
}

// Starts a delta from the unit's state at the time of the call. Fields that aren't set here,
// changeHP among them, keep their defaults until the computing step fills them.
Ref<MultiPlayUnitChangeInfo> MultiPlayUnitChangeInfo::Of(const BasePlayUnit& unit)
{
    const auto delta = Ref<MultiPlayUnitChangeInfo>::Make();
    delta->team = unit.team;
    delta->position = unit.position;
    // Death and HP come from the computed side, which may be ahead of what the view has shown so
    // far.
    delta->isDie = unit.isCalcDie;
    delta->unitDieCount = unit.dieCount;
    delta->unitLiveCount = unit.liveCount;
    delta->currentHP = unit.calcHP;
    // Despite its name this starts as the full current value, not as a difference.
    delta->changeSKP = unit.currentSKP;
    delta->unitTurnCount = unit.unitTurnCount;
    delta->pattern = unit.pattern;
    return delta;
}

// The full state of a unit, with maximum HP, passives and buffs, from which a client can rebuild
// it. A delta from MultiPlayUnitChangeInfo carries less and assumes that the receiver already has
// the unit.
MultiPlayUnitInfo MultiPlayUnitInfo::Of(const BasePlayUnit& unit)
{
    MultiPlayUnitInfo record{
        .team = unit.team,
        .position = unit.position,
        .currentHP = unit.calcHP,
        .maxHP = unit.GetMaxHP(),
        .currentSKP = unit.currentSKP,
        .waveTurn = unit.waveTurn,
        .unitTurnCount = unit.unitTurnCount,
        .unitDieCount = unit.dieCount,
        .unitLiveCount = unit.liveCount,
        .isDie = unit.IsDie(),
        .passive = PacketsOf(unit.passives),
    };
    for (const auto& held : unit.currentBuff)
        record.buff.push_back(UnitBuffPacket::Of(*held));
    return record;
}

// A block without a unit gets the position None and so remains in the bar as an empty slot. The
// values are given by place, so their order must match the fields of the struct.
MultiPlayChainInfo MultiPlayChainInfo::Of(const ChainBlock& block)
{
    return {block.currentTeam, block.playUnit ? block.playUnit->position : EUnitPosition::None, block.currentChainSkill,
            block.waitBarChainIndex, block.activeBarChainIndex};
}

// One record for each block in the order of the bar, empty slots included. An empty bar gives an
// empty list.
std::vector<MultiPlayChainInfo> MultiPlayChainInfo::Of(const std::vector<Ref<ChainBlock>>& bar)
{
    std::vector<MultiPlayChainInfo> records;
    records.reserve(bar.size());
    for (const auto& block : bar)
        records.push_back(Of(*block));
    return records;
}

// Gathers a team's blocks from the board and its counters from the team's own state.
MultiPlayTeamInfo MultiPlayTeamInfo::Of(const Battle& battle, UnitTeam team)
{
    MultiPlayTeamInfo record{.team = team, .controlSkillBlock = MultiPlayChainInfo::Of(battle.board.GetTeamControlChain(team))};
    // The play list holds the slots of all teams. With slots of teams A, B, A the record of A gets
    // the first and the third, in that order.
    for (const auto& slot : battle.board.PlayChainList())
        if (slot->currentTeam == team)
            record.playSkillBlock.push_back(MultiPlayChainInfo::Of(*slot));

    // A team without a state still yields its blocks. Its counters, mana, account and passives
    // then stay at their defaults.
    const auto state = battle.GetBaseTeam(team);
    if (!state)
        return record;
    record.ChainMaxCount = state->ChainMaxCount;
    record.ChainUseCount = state->ChainUseCount;
    record.currentMana = state->currentMana.Value();
    record.maxMana = state->maxMana.Value();
    record.accountID = state->accountID;
    record.passive = PacketsOf(state->passives);
    // The list holds units, of which only the position is recorded. The team is already named by
    // the record itself.
    for (const auto& unit : state->waitChainUnitPosition)
        record.waitChainUnitPosition.push_back(unit->position);
    return record;
}

// Call it before the skill changes its user, for the delta takes his state as it is now. The new
// action has no parts yet.
Ref<PlaySkillAction> PlaySkillAction::Of(const BasePlayUnit& user)
{
    const auto action = Ref<PlaySkillAction>::Make();
    action->skillUnit = MultiPlayUnitChangeInfo::Of(user);
    return action;
}

// Leaves behind what serves only the computing: the skill, the counter units, the target lists and
// the effects. As the deltas are shared, one that is changed after this call changes in the packet
// too.
std::vector<Ref<PlaySkillActionPacket>> PlaySkillActionPacket::Of(const SkillActions& actions)
{
    std::vector<Ref<PlaySkillActionPacket>> packets;
    packets.reserve(actions.size());
    for (const auto& action : actions) {
        // addAction isn't given here and starts empty. The loop below fills it, one packet for
        // each part in the same order.
        const auto packet = Ref<PlaySkillActionPacket>::Of({action->alramType, action->alramStringID, action->skillUnit});
        for (const auto& part : action->addAction)
            packet->addAction.push_back(
                Ref<PlayTargetSkillPartPacket>::Of({part->motionID, part->teamChangeInfo, part->unitTagetPacket}));
        packets.push_back(packet);
    }
    return packets;
}

StartSyncAllInfo StartSyncAllInfo::Of(const Battle& battle)
{
    // While the route awaits the players' blocks the step is reported as Control, whatever the
    // board says, so a player who comes back can still arrange his own.
    const bool awaitsBlocks = battle.route->waitPacketState == PlayPacketClassType::EStartBtnSyncInfo;
    StartSyncAllInfo start{
        .changeManaCount = battle.changeManaCount,
        .currentWave = battle.currentWave,
        .currentTurn = battle.currentTurn,
        .currentEnemyDieCount = battle.currentEnemyDieCount,
        .currentEnemyLiveCount = battle.currentEnemyLiveCount,
        .playstepType = awaitsBlocks ? EPlayStepType::Control : battle.board.currentStep.Value(),
        .unitList = RecordsOf(battle.unitScriptList),
        .waitUnitScriptList = RecordsOf(battle.waitUnitScriptList),
    };
    // Only teams that the battle holds a state for are recorded, so the early return in
    // MultiPlayTeamInfo::Of isn't expected from here.
    for (const auto& team : battle.teamInfo)
        start.teamList.push_back(MultiPlayTeamInfo::Of(battle, team->team));
    return start;
}

// Only the actions are turned into their travelling form. Both deltas of the unit are shared with
// the computed step, so they should be final by now.
NextPlayChainSyncPacket NextPlayChainSyncPacket::Of(const NextPlayChainSync& step)
{
    return {
        .uidAccount = step.uidAccount,
        .unitSound = step.unitSound,
        .nextPlayChainUnit = step.nextPlayChainUnit,
        .lastPlayChainUnit = step.lastPlayChainUnit,
        .actionSkill = PlaySkillActionPacket::Of(step.actionSkill),
        .actionSkillBlock = step.actionSkillBlock,
    };
}

// A NextTrunSync has two lists of actions. This packet takes nextTurnActionSkill, the one for the
// beginning of a turn.
NextTrunSyncPacket NextTrunSyncPacket::Of(const NextTrunSync& turn)
{
    return {
        .countTurn = turn.countTurn,
        .turnActionSkill = PlaySkillActionPacket::Of(turn.nextTurnActionSkill),
        .changeUnit = turn.changeUnit,
        .teamChangeInfo = turn.teamChangeInfo,
        .activeSkillSlot = turn.activeSkillSlot,
    };
}

// Takes preTurnActionSkill, the actions that close a turn. changeUnit goes into both kinds of
// packet, so making both from one NextTrunSync would send the same deltas twice.
NextWaveSyncPacket NextWaveSyncPacket::Of(const NextTrunSync& turn)
{
    return {
        .changeWave = turn.changeWave,
        .currentWave = turn.currentWave,
        .currentEnemyDieCount = turn.currentEnemyDieCount,
        .currentEnemyLiveCount = turn.currentEnemyLiveCount,
        .turnActionSkill = PlaySkillActionPacket::Of(turn.preTurnActionSkill),
        .changeUnit = turn.changeUnit,
        .removeUnit = turn.removeUnit,
        .addUnitList = turn.addUnitList,
    };
}

// Leaves winTeamType at None. The deals are those of the units in the field list at this moment,
// in its order.
EndGameSyncPacket EndGameSyncPacket::Of(const Battle& battle)
{
    EndGameSyncPacket end{.dungeonClear = battle.dungeonClear};
    for (const auto& unit : battle.unitScriptList) {
        const DealMeta& deal = unit->dealmeta;
        // Given by place: the counts come last, with defCnt and healCnt ahead of atkCnt. Two
        // values swapped here would still compile and land in the wrong column.
        end.dealMeta.push_back(
            {deal.team, deal.pos, deal.attack, deal.def, deal.heal, deal.shild, deal.defCnt, deal.healCnt, deal.atkCnt});
    }
    return end;
}
