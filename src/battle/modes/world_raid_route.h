#pragma once

#include "battle/modes/match_route.h"

// In a raid no client makes itself the room manager: the match server names the next host.
class WorldRaidRoute : public MatchRoute {
public:
    void OnOfflineUserInfoNot(Battle& battle, std::int32_t account, std::int32_t hostAccount) override;
    void OnOnlineUserInfoNot(Battle& battle, std::int32_t account) override;

protected:
    void Pass(const Ref<BRPlayGamePacket>& packet, const Snapshot& snapshot) override;
    std::int32_t UnnamedSuccessor() const override { return -1; }
};
