#pragma once

#include "base/enums/battle/unit_team.h"
#include "battle/steps/step_route.h"

struct BRPlayGamePacket;

// The route of a battle between clients. Each plays every packet at the same point of its own loop; one that comes early is held.
// When the room manager leaves, the next one goes on from the first step that has not been sent.
class LiveRoute : public StepRoute {
public:
    // A packet of another client. One that is spoiled, repeated or not his to send is dropped.
    void MultySyncNot(Battle& battle, const BRPlayGamePacket& received);
    // The server's notices. They take their place in the order of the steps.
    void HearOfLeaving(Battle& battle, std::int32_t account, std::int32_t hostAccount);
    void HearOfReturn(Battle& battle, std::int32_t account);
    // Goes on without a player who has fallen out of step, and tells him to come back by a new login.
    void SendAway(Battle& battle, std::int32_t account);
    // Makes the successor of a room manager who has left the room manager now, and not at the next step that is owed.
    void TakeOver(Battle& battle);

    void Send(Battle& battle, const Ref<PlayGamePacket>& packet) override;
    void NextPart(Battle& battle) override;
    void CheckMultySyncNot(Battle& battle, PlayPacketClassType awaited) override;
    bool IsLive() const override { return true; }

    void UpdateOnlineUserInfoNot(Battle& battle) override;
    void OfflineCheck(Battle& battle) override;
    // A host of -1 is one that the server has not named.
    void OnOfflineUserInfoNot(Battle& battle, std::int32_t account, std::int32_t hostAccount) override;
    // He plays again from the next point at which all are waited for.
    void OnOnlineUserInfoNot(Battle& battle, std::int32_t account) override;
    void JoinAmidTurn(Battle& battle) override { NextPart(battle); }

protected:
    // Sends one of this client's packets to the others.
    virtual void Relay(Battle& battle, const PlayGamePacket& packet) = 0;
    // The next packet that is relayed is to have a snapshot of the battle before it.
    virtual void OweSnapshot() = 0;
    // Who follows a room manager for whom no successor has been named: this client, or -1 to wait until one is.
    virtual std::int32_t UnnamedSuccessor() const;

private:
    void Schedule(Battle& battle, const Ref<PlayGamePacket>& packet);
    bool IsRepeated(const Ref<PlayGamePacket>& packet);
    void TakeBackReturned(Battle& battle);
    std::vector<Ref<PlayGamePacket>> TakeHeld(PlayPacketClassType type);
    void ResumeWaiting(Battle& battle, UnitTeam gone);

    std::vector<Ref<PlayGamePacket>> waitPacket; // in the order of their arrival
    std::deque<Ref<PlayGamePacket>> lastHeard;
    std::set<std::int32_t> returned; // who are back, and wait for a snapshot
    std::optional<std::int32_t> successor;
};
