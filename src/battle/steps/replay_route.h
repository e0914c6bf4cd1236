#pragma once

#include "battle/steps/step_route.h"

struct BRPlayGamePacket;

// Plays a recorded battle. Nothing is computed: each packet comes out when the loop awaits its class.
class ReplayRoute : public StepRoute {
public:
    // The record counts up to its first spoiled packet.
    explicit ReplayRoute(const std::vector<BRPlayGamePacket>& record);

    // Of this client's own packets only an end is played; the record has all others.
    void Send(Battle& battle, const Ref<PlayGamePacket>& packet) override;
    void CheckMultySyncNot(Battle& battle, PlayPacketClassType awaited) override;

private:
    std::vector<Ref<PlayGamePacket>> steps;
    std::size_t currentSaveIndex = 0;
};
