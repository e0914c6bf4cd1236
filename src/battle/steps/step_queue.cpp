/*
 * Plays the packets that a battle has queued. PlayQueuedSteps takes them out one by one and gives
 * them to PlayPacketData, which either starts a sequence in `steps.current` or calls a handler
 * directly; classes that its switch doesn't name go on to PlayNotice and from there to the route.
 * Packets that keep their order start only while nothing runs and no earlier one of their kind is
 * waiting; the others overtake them.
 */
#include "battle/steps/step_queue.h"

#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/core/battle_setup.h"
#include "battle/core/control_step.h"
#include "battle/steps/barriers.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/play_steps.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_route.h"
#include "content/rows/battle/passive_rows.h"

using enum PlayPacketClassType;

namespace {

// ELive is played like ENextUnitWaitNot but isn't held back here, so it gets through while a step
// runs.
bool KeepsOrder(PlayPacketClassType type)
{
    return IsComputedStep(type) || type == EStartBtnSyncInfo || type == ENextUnitWaitNot;
}

void Begin(Battle& battle, Sequence step)
{
    battle.steps.current = RunWith(&battle, std::move(step));
}

void PlayNotice(Battle& battle, const PlayGamePacket& packet)
{
    StepRoute& route = *battle.route;
    switch (packet.GetPacketClassType()) {
    case EOfflineUserInfoNot: {
        const auto notice = packet.Read<OfflineUserInfoNot>();
        return route.OnOfflineUserInfoNot(battle, notice->onlineUserAccount, notice->hostUserAccount);
    }
    case EOnlineUserInfoNot: return route.OnOnlineUserInfoNot(battle, packet.Read<OnlineUserInfoNot>()->onlineUserAccount);
    case EGiveUpEndGameSyncInfo: return route.RM_GiveUpNot(battle, /*enermy=*/true);
    case ECheckLastPacket: return route.ReconnectReq(battle, packet.Read<ReconnectReqPacket>()->accountID);
    default: return;
    }
}

} // namespace

bool IsComputedStep(PlayPacketClassType type)
{
    return type == EStartSyncAllInfo || type == ENextPlayChainSyncInfo || type == ENextTurnUnitSyncInfo ||
           type == ENextWaveSyncInfo || type == ENextTrunSyncInfo;
}

bool StepQueue::Holds(PlayPacketClassType type) const
{
    return std::ranges::any_of(nextSteps, [type](const auto& packet) { return packet->GetPacketClassType() == type; });
}

bool PlayQueuedSteps(Battle& battle)
{
    if (battle.IsClosed())
        return false;
    battle.route->UpdateOnlineUserInfoNot(battle);

    // Each packet stays in the queue until its turn, so that a route can see what is still to come.
    auto& queue = battle.steps.nextSteps;
    // `waiting` counts the packets passed over and is also the index of the next one to look at.
    // `left` is fixed at the start, so packets queued by the playing aren't reached. With two
    // steps and an end in the queue while a step runs, both steps are passed over and the end is
    // taken from index 2.
    std::size_t waiting = 0;
    for (auto left = queue.size(); left > 0 && waiting < queue.size(); --left) {
        // A copy, since the erase below moves the next packet into this slot.
        const auto packet = queue[waiting];
        if (KeepsOrder(packet->GetPacketClassType()) && (waiting > 0 || battle.steps.current.IsRunning())) {
            ++waiting;
            continue;
        }
        queue.erase(queue.begin() + static_cast<std::ptrdiff_t>(waiting));
        Guard("playing a step packet", [&] { PlayPacketData(battle, *packet); });
    }
    return !queue.empty() && !battle.steps.current.IsRunning();
}

void PlayPacketData(Battle& battle, const PlayGamePacket& packet)
{
    const auto type = packet.GetPacketClassType();
    // Cleared before the packet is played, because its handler may come to a new wait, which a
    // later reset would wipe out.
    if (IsComputedStep(type) && type == battle.route->waitPacketState)
        battle.route->isWaiting = false;

    switch (type) {
    case EStartSyncAllInfo: return Begin(battle, StartSyncAllInfoNot(&battle, packet.Read<StartSyncAllInfo>()));
    case ENextTrunSyncInfo: return NextTurnNot(battle, *packet.Read<NextTrunSyncPacket>());
    case EStartBtnSyncInfo: return StartBtnSyncInfoNot(battle, *packet.Read<ControlChainSyncInfo>());
    case ENextPlayChainSyncInfo:
    case ENextTurnUnitSyncInfo: return Begin(battle, StartActionUnitNot(&battle, packet.Read<NextPlayChainSyncPacket>()));
    case ENextUnitWaitNot:
    case ELive: return OnNextUnitWailt(battle, packet.Read<NextUnitWaitNot>()->onlineUserTeam);
    case ENextWaveSyncInfo: return Begin(battle, NextWave(&battle, packet.Read<NextWaveSyncPacket>()));
    case EEndGameSyncInfo: return EndGameNot(battle, *packet.Read<EndGameSyncPacket>());
    case ESelectTarget: return RA_SelectTarget(battle, *packet.Read<SelectTargetPacket>());
    default: return PlayNotice(battle, packet);
    }
}
