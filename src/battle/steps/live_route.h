#pragma once

#include "base/enums/battle/unit_team.h"
#include "battle/steps/step_route.h"

struct BRPlayGamePacket;

// The route of a battle between clients. Each plays every packet at the same point of its own loop; one that comes early is held.
// When the room manager leaves, the next one goes on from the first step that has not been sent.
class LiveRoute : public StepRoute {
public:
    // A packet of another client, or a notice of the server. One that is spoiled, or not the sender's to send, is dropped.
    void MultySyncNot(Battle& battle, const BRPlayGamePacket& received);
    // Makes the successor of a room manager who has left the room manager now, and not at the next step that is owed.
    void TakeOver(Battle& battle);

    void Send(Battle& battle, const Ref<PlayGamePacket>& packet) override;
    void NextPart(Battle& battle) override;
    void CheckMultySyncNot(Battle& battle, PlayPacketClassType awaited) override;
    bool IsLive() const override { return true; }

    void UpdateOnlineUserInfoNot(Battle& battle) override;
    void OfflineCheck(Battle& battle) override;
    // With a host of -1 this client is the successor.
    void OnOfflineUserInfoNot(Battle& battle, std::int32_t account, std::int32_t hostAccount) override;

protected:
    // Sends one of this client's packets to the others.
    virtual void Relay(Battle& battle, const PlayGamePacket& packet) = 0;

private:
    std::vector<Ref<PlayGamePacket>> TakeHeld(PlayPacketClassType type);
    void ResumeWaiting(Battle& battle, UnitTeam gone);

    std::vector<Ref<PlayGamePacket>> waitPacket; // in the order of their arrival
    Ref<PlayGamePacket> lastStep;
    std::optional<std::int32_t> successor;
};
