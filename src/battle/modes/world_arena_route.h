#pragma once

#include "battle/steps/live_route.h"

// The steps of a live world arena battle, which go through the match server's room.
class WorldArenaRoute : public LiveRoute {
public:
    // The room manager ends the battle at once; the other client asks him to.
    void ClickGiveUPBtn(Battle& battle);

    void RM_GiveUpNot(Battle& battle, bool enermy) override;
    void ReconnectReq(Battle& battle, std::int32_t account) override;

protected:
    void Relay(Battle& battle, const PlayGamePacket& packet) override;
    void OweSnapshot() override;
};
