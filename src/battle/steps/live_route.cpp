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
#include "content/rows/battle/passive_rows.h"
#include "data/player/player_state.h"

using enum PlayPacketClassType;

namespace {

// No honest peer is more than a few packets ahead, and none is repeated later than that.
constexpr std::size_t MostPacketsKept = 64;

bool IsBarrier(PlayPacketClassType type)
{
    return type == EStartBtnSyncInfo || type == ENextUnitWaitNot;
}

// The team that a packet reports as ready, if it is such a one.
UnitTeam ReadyTeamOf(const PlayGamePacket& packet)
{
    switch (packet.GetPacketClassType()) {
    case EStartBtnSyncInfo: return packet.Read<ControlChainSyncInfo>()->teamInfo.team;
    case ENextUnitWaitNot:
    case ELive: return packet.Read<NextUnitWaitNot>()->onlineUserTeam;
    default: return UnitTeam::None;
    }
}

// A packet names no sender. But no other client computes beside the room manager, none speaks for this player, and only the
// server tells who has left or returned.
bool IsOursToSend(const Battle& battle, const PlayGamePacket& packet)
{
    const bool knowsItsTeam = battle.syncInfo || battle.IsRoomManager();
    switch (const auto type = packet.GetPacketClassType()) {
    case EStartBtnSyncInfo:
    case ENextUnitWaitNot:
    case ELive: return knowsItsTeam && ReadyTeamOf(packet) == battle.myTeam;
    case ESelectTarget: return packet.Read<SelectTargetPacket>()->accountID == BMUserInfo::State().AccountID;
    case EOfflineUserInfoNot:
    case EOnlineUserInfoNot: return true;
    default: return battle.IsRoomManager() && (IsComputedStep(type) || type == EEndGameSyncInfo);
    }
}

// What a returning client hears before its snapshot is part of that.
bool IsBeforeSnapshot(const Battle& battle, PlayPacketClassType type)
{
    const bool hasSnapshot = battle.syncInfo || battle.steps.Holds(EStartSyncAllInfo);
    return !hasSnapshot && type != EStartSyncAllInfo && (IsComputedStep(type) || IsBarrier(type));
}

} // namespace

void LiveRoute::MultySyncNot(Battle& battle, const BRPlayGamePacket& received)
{
    const auto packet = PlayGamePacket::Checked(received);
    if (!packet || IsBeforeSnapshot(battle, packet->GetPacketClassType()))
        return;
    if (IsOursToSend(battle, *packet) || IsRepeated(packet) || waitPacket.size() >= MostPacketsKept)
        return Log::Warning("a step packet of class {} is dropped: it is repeated, or not a peer's to send",
                            packet->GetPacketClassType());
    Schedule(battle, packet);
}

// A packet that stands in the order of steps has a counter, so no two are alike.
bool LiveRoute::IsRepeated(const Ref<PlayGamePacket>& packet)
{
    if (const auto type = packet->GetPacketClassType(); !IsComputedStep(type) && !IsBarrier(type))
        return false;
    if (std::ranges::any_of(lastHeard, [&](const auto& heard) { return heard->data == packet->data; }))
        return true;
    lastHeard.push_back(packet);
    if (lastHeard.size() > MostPacketsKept)
        lastHeard.pop_front();
    return false;
}

void LiveRoute::HearOfLeaving(Battle& battle, std::int32_t account, std::int32_t hostAccount)
{
    // A return that has not been played yet is void.
    std::erase_if(waitPacket, [account](const Ref<PlayGamePacket>& held) {
        return held->GetPacketClassType() == EOnlineUserInfoNot && held->Read<OnlineUserInfoNot>()->onlineUserAccount == account;
    });
    returned.erase(account);
    Schedule(battle, PlayGamePacket::Of(EOfflineUserInfoNot, OfflineUserInfoNot{account, hostAccount}));
}

// He counts his packets anew, and what he had confirmed before he left no longer holds.
void LiveRoute::HearOfReturn(Battle& battle, std::int32_t account)
{
    lastHeard.clear();
    if (const auto team = battle.GetBaseTeamAccountID(account))
        std::erase_if(waitPacket, [&](const auto& held) { return ReadyTeamOf(*held) == team->team; });
    Schedule(battle, PlayGamePacket::Of(EOnlineUserInfoNot, OnlineUserInfoNot{account}));
}

void LiveRoute::Schedule(Battle& battle, const Ref<PlayGamePacket>& packet)
{
    if (battle.IsClosed())
        return;
    const auto type = packet->GetPacketClassType();
    if (type == ELive || type == ECheckLastPacket || type == ESelectTarget ||
        (type == EOfflineUserInfoNot && IsBarrier(waitPacketState)))
        PlayPacketData(battle, *packet);
    else if (type == waitPacketState || type == EEndGameSyncInfo || type == EOfflineUserInfoNot ||
             type == EGiveUpEndGameSyncInfo ||
             // The last hits of a battle that is decided as a turn begins follow its end, in place of the turn.
             (type == ENextWaveSyncInfo && waitPacketState == ENextTrunSyncInfo &&
              (battle.hasEnded || battle.steps.Holds(EEndGameSyncInfo))))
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
    if (IsBarrier(awaited))
        TakeBackReturned(battle);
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
    if (battle.multyState != MultyPlayGamePartState::Action && !battle.steps.Holds(EOfflineUserInfoNot))
        for (const auto& packet : TakeHeld(EOnlineUserInfoNot))
            PlayPacketData(battle, *packet);
}

void LiveRoute::OfflineCheck(Battle& battle)
{
    OfflineAutoMode(battle);
}

void LiveRoute::OnOfflineUserInfoNot(Battle& battle, std::int32_t account, std::int32_t hostAccount)
{
    const auto team = battle.GetBaseTeamAccountID(account);
    if (!team || account == -1 || account == BMUserInfo::State().AccountID)
        return;
    const bool wasHere = !std::exchange(team->offlineMode, true);
    const std::int32_t next = hostAccount == -1 ? UnnamedSuccessor() : hostAccount;
    const bool isSucceeded = next != -1 && account == successor.value_or(battle.RoomManager);
    if (isSucceeded)
        successor = next;
    if ((wasHere || isSucceeded) && isWaiting && !battle.hasEnded)
        ResumeWaiting(battle, team->team);
}

std::int32_t LiveRoute::UnnamedSuccessor() const
{
    return BMUserInfo::State().AccountID;
}

void LiveRoute::OnOnlineUserInfoNot(Battle& battle, std::int32_t account)
{
    const auto team = battle.GetBaseTeamAccountID(account);
    if (!team || account == -1 || account == BMUserInfo::State().AccountID)
        return;
    if (team->offlineMode)
        returned.insert(account);
    else
        SendAway(battle, account);
}

void LiveRoute::SendAway(Battle& battle, std::int32_t account)
{
    OnOfflineUserInfoNot(battle, account, -1);
    Relay(battle, *PlayGamePacket::Of(ECheckLastPacket, ReconnectReqPacket{account}));
}

// This client is about to say that it is ready. No step is under way then, and a packet follows that the snapshot can precede.
void LiveRoute::TakeBackReturned(Battle& battle)
{
    if (returned.empty())
        return;
    TakeOver(battle);
    for (const std::int32_t account : std::exchange(returned, {}))
        if (const auto team = battle.GetBaseTeamAccountID(account))
            team->offlineMode = team->nextWait = team->controlPacket = false;
    if (battle.IsRoomManager())
        OweSnapshot();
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
