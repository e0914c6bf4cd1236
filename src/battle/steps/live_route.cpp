#include "battle/steps/live_route.h"

#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/battle_setup.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/core/turn_loop.h"
#include "battle/steps/barriers.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "data/player/player_state.h"

using enum PlayPacketClassType;

namespace {

// A packet names no sender. But no other client computes beside the room manager, and none speaks for this player.
bool IsOursToSend(const Battle& battle, const PlayGamePacket& packet)
{
    const bool knowsItsTeam = battle.syncInfo || battle.IsRoomManager();
    switch (const auto type = packet.GetPacketClassType()) {
    case EStartBtnSyncInfo: return knowsItsTeam && packet.Read<ControlChainSyncInfo>()->teamInfo.team == battle.myTeam;
    case ENextUnitWaitNot:
    case ELive: return knowsItsTeam && packet.Read<NextUnitWaitNot>()->onlineUserTeam == battle.myTeam;
    case ESelectTarget: return packet.Read<SelectTargetPacket>()->accountID == BMUserInfo::State().AccountID;
    default: return battle.IsRoomManager() && (IsComputedStep(type) || type == EEndGameSyncInfo);
    }
}

} // namespace

void LiveRoute::MultySyncNot(Battle& battle, const BRPlayGamePacket& received)
{
    const auto packet = PlayGamePacket::Checked(received);
    if (!packet || battle.IsClosed())
        return;
    const auto type = packet->GetPacketClassType();
    if (IsOursToSend(battle, *packet) || (lastStep && lastStep->data == packet->data))
        return Log::Warning("a step packet of class {} is dropped: it is repeated, or not a peer's to send", type);
    if (IsComputedStep(type))
        lastStep = packet;

    const bool isAtBarrier = waitPacketState == EStartBtnSyncInfo || waitPacketState == ENextUnitWaitNot;
    if (type == ELive || type == ECheckLastPacket || type == ESelectTarget || (type == EOfflineUserInfoNot && isAtBarrier))
        PlayPacketData(battle, *packet);
    else if (type == waitPacketState || type == EEndGameSyncInfo || type == EOfflineUserInfoNot || type == EGiveUpEndGameSyncInfo)
        battle.steps.nextSteps.push_back(packet);
    else
        waitPacket.push_back(packet);
}

void LiveRoute::Send(Battle& battle, const Ref<PlayGamePacket>& packet)
{
    StepRoute::Send(battle, packet);
    Relay(battle, *packet);
}

void LiveRoute::NextPart(Battle& battle)
{
    CheckMultySyncNot(battle, ENextUnitWaitNot);
    NextWaitUnitReq(battle, battle.myTeam);
}

void LiveRoute::CheckMultySyncNot(Battle& battle, PlayPacketClassType awaited)
{
    for (const auto& packet : TakeHeld(awaited))
        battle.steps.nextSteps.push_back(packet);
    StepRoute::CheckMultySyncNot(battle, awaited);
    if (battle.testTools)
        Log::Info("waiting for {}", awaited);

    // What the old room manager has still sent is played as his, so that no step is computed twice.
    if (IsComputedStep(awaited) && !battle.steps.Holds(awaited))
        TakeOver(battle);
}

void LiveRoute::TakeOver(Battle& battle)
{
    if (!successor)
        return;
    battle.RoomManager = *std::exchange(successor, std::nullopt);
    // The last step of the old one may have decided the battle.
    if (battle.syncInfo)
        battle.mode->CheckGameEnd(battle);
}

void LiveRoute::UpdateOnlineUserInfoNot(Battle& battle)
{
    if (battle.multyState != MultyPlayGamePartState::Action)
        for (const auto& packet : TakeHeld(EOnlineUserInfoNot))
            PlayPacketData(battle, *packet);
}

void LiveRoute::OfflineCheck(Battle& battle)
{
    OfflineAutoMode(battle);
}

void LiveRoute::OnOfflineUserInfoNot(Battle& battle, std::int32_t account, std::int32_t hostAccount)
{
    const auto self = BMUserInfo::State().AccountID;
    const auto team = battle.GetBaseTeamAccountID(account);
    if (!team || team->offlineMode || account == -1 || account == self)
        return;
    team->offlineMode = true;
    if (account == successor.value_or(battle.RoomManager))
        successor = hostAccount == -1 ? self : hostAccount;
    if (isWaiting && !battle.hasEnded)
        ResumeWaiting(battle, team->team);
}

// Enters the point of the loop again at which this client waits, perhaps for the one who has left.
void LiveRoute::ResumeWaiting(Battle& battle, UnitTeam gone)
{
    if (IsComputedStep(waitPacketState) && !successor)
        return;
    switch (waitPacketState) {
    case EStartSyncAllInfo: return RM_PlayGameInfoLoading(battle);
    case ENextTrunSyncInfo: return RM_NextTurn(battle);
    case EStartBtnSyncInfo: return StartUnitsIfAllAreReady(battle);
    case ENextPlayChainSyncInfo: return RM_StartUnit(battle);
    case ENextUnitWaitNot: return OnNextUnitWailt(battle, gone);
    case ENextTurnUnitSyncInfo: return RM_NextTurnUnit(battle);
    case ENextWaveSyncInfo: return RM_CheckNextWave(battle);
    default: return;
    }
}

std::vector<Ref<PlayGamePacket>> LiveRoute::TakeHeld(PlayPacketClassType type)
{
    std::vector<Ref<PlayGamePacket>> taken;
    const auto isOfClass = [type](const auto& packet) { return packet->GetPacketClassType() == type; };
    std::ranges::copy_if(waitPacket, std::back_inserter(taken), isOfClass);
    std::erase_if(waitPacket, isOfClass);
    return taken;
}
