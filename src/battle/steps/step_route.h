#pragma once

#include "base/enums/battle/play_packet_class_type.h"
#include "battle/steps/fwd.h"

// Where the steps of a battle go and come from. As it is, this client computes them all and plays them alone.
// See live_route.h and replay_route.h for the others.
class StepRoute {
public:
    virtual ~StepRoute() = default;

    // Every request ends here. It queues the packet.
    virtual void Send(Battle& battle, const Ref<PlayGamePacket>& packet);
    // A unit's step has been played to its end.
    virtual void NextPart(Battle& battle);
    // The loop has come to where it needs a packet of this class.
    virtual void CheckMultySyncNot(Battle& battle, PlayPacketClassType awaited);
    virtual bool IsLive() const { return false; }

    // Players who leave, return or give up

    // Called in each frame, and when a step closes or a turn begins.
    virtual void UpdateOnlineUserInfoNot(Battle&) {}
    // A team's blocks have come.
    virtual void OfflineCheck(Battle&) {}
    virtual void OnOfflineUserInfoNot(Battle&, std::int32_t /*account*/, std::int32_t /*hostAccount*/) {}
    virtual void OnOnlineUserInfoNot(Battle&, std::int32_t /*account*/) {}
    // This client has been given the battle between two steps of its units.
    virtual void JoinAmidTurn(Battle&) {}
    virtual void RM_GiveUpNot(Battle&, bool /*enermy*/) {}
    virtual void ReconnectReq(Battle&, std::int32_t /*account*/) {}

    PlayPacketClassType waitPacketState = PlayPacketClassType::None;
    // The awaited packet has not been played yet.
    bool isWaiting = false;

protected:
    // Hears of each packet that a replay needs, before it is queued.
    virtual void SavePlayGamePacket(const PlayGamePacket&) {}
};
