#pragma once

#include "screens/world_raid_room/world_raid_player_ui.h"

// The strip above a player's positions in the game room. Without a player it is hidden.
class WorldRaidGameRoomPlayerUI : public WorldRaidPlayerUI {
public:
    FIELDS_OF(WorldRaidPlayerUI)

    void Init(const Ref<BRRoomUserInfo>& userInfo);
};
