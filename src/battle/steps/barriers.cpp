#include "battle/steps/barriers.h"

#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/core/turn_loop.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_route.h"

namespace {

bool CheckAllControlSyncPacket(const Battle& battle)
{
    return std::ranges::all_of(
        battle.teamInfo, [](const auto& team) { return team->controlPacket || team->offlineMode || team->accountID == -1; });
}

bool CheckAllNextUnitSyncPacket(const Battle& battle)
{
    return std::ranges::all_of(battle.teamInfo, [](const auto& team) { return team->nextWait || team->offlineMode; });
}

// Takes over another player's blocks, and what his fusions have cost. They can't have gained him mana.
void SyncStartBtnChain(Battle& battle, PlayBaseTeam& team, const MultiPlayTeamInfo& record)
{
    team.ChangeMana(std::min(record.currentMana - team.currentMana.Value(), 0));
    battle.board.SyncChain(team.team, record.controlSkillBlock);
    battle.board.CreateActiveChains(team.team, record.playSkillBlock);
    battle.board.UpdateSortActiveChain();
}

} // namespace

void StartBtnSyncInfoNot(Battle& battle, const ControlChainSyncInfo& control)
{
    const auto team = battle.GetBaseTeam(control.teamInfo.team);
    // The units may have begun without it: auto play and a departure count a team as ready before its packet is played.
    if (!team || battle.route->waitPacketState != PlayPacketClassType::EStartBtnSyncInfo)
        return;
    team->controlPacket = true;
    if (team->team != battle.myTeam)
        SyncStartBtnChain(battle, *team, control.teamInfo);
    StartUnitsIfAllAreReady(battle);
}

void StartUnitsIfAllAreReady(Battle& battle)
{
    battle.route->OfflineCheck(battle);
    if (!CheckAllControlSyncPacket(battle))
        return;
    for (const auto& team : battle.teamInfo)
        team->controlPacket = false;
    RM_StartUnit(battle);
}

void OnNextUnitWailt(Battle& battle, UnitTeam team)
{
    if (const auto reporting = battle.GetBaseTeam(team))
        reporting->nextWait = true;
    if (!CheckAllNextUnitSyncPacket(battle))
        return;
    for (const auto& each : battle.teamInfo)
        each->nextWait = false;
    RM_NextTurnUnit(battle);
}
