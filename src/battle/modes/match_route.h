#pragma once

#include "battle/steps/live_route.h"

#include <functional>

// The steps of a live battle that go through a room of the match server.
class MatchRoute : public LiveRoute {
public:
    void ReconnectReq(Battle& battle, std::int32_t account) override;

    bool isHeard = true; // until the room has taken this client back, its steps are of no use to anybody

protected:
    using Snapshot = std::function<Ref<BRPlayGamePacket>()>;

    // Sends the packet to the room, and the snapshot before it if that is owed.
    virtual void Pass(const Ref<BRPlayGamePacket>& packet, const Snapshot& snapshot) = 0;

    void Relay(Battle& battle, const PlayGamePacket& packet) final;
    void OweSnapshot() final;
};
