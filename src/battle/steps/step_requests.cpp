#include "battle/steps/step_requests.h"

#include "battle/core/battle.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_route.h"

using enum PlayPacketClassType;

namespace {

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
    Send(battle, ENextPlayChainSyncInfo, step);
}

void NextTurnUnitReq(Battle& battle, const NextPlayChainSyncPacket& step)
{
    Send(battle, ENextTurnUnitSyncInfo, step);
}

void NextWaitUnitReq(Battle& battle, UnitTeam team)
{
    Send(battle, ENextUnitWaitNot, NextUnitWaitNot{team});
}

void NextWaveReq(Battle& battle, const NextWaveSyncPacket& turnEnd)
{
    Send(battle, ENextWaveSyncInfo, turnEnd);
}

void NextTurnReq(Battle& battle, const NextTrunSyncPacket& turn)
{
    Send(battle, ENextTrunSyncInfo, turn);
}

void SelectTarget(Battle& battle, const SelectTargetPacket& choice)
{
    Send(battle, ESelectTarget, choice);
}

void EndGameReq(Battle& battle)
{
    auto end = EndGameSyncPacket::Of(battle);
    if (battle.route->IsLive())
        end.winTeamType = end.dungeonClear == DungeonClear::Won ? TeamType::Ally : TeamType::Enermy;
    Send(battle, EEndGameSyncInfo, end);
}
