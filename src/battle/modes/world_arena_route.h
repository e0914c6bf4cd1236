#pragma once

#include "battle/modes/match_route.h"

class WorldArenaRoute : public MatchRoute {
public:
    // The room manager ends the battle at once; the other client asks him to.
    void ClickGiveUPBtn(Battle& battle);

    void RM_GiveUpNot(Battle& battle, bool enermy) override;
    void OnOfflineUserInfoNot(Battle& battle, std::int32_t account, std::int32_t hostAccount) override;

protected:
    void Pass(const Ref<BRPlayGamePacket>& packet, const Snapshot& snapshot) override;
};
