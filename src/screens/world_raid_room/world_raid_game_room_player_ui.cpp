/*
 * Shows or hides a player's strip, and counts a player as ready only while he is online.
 */
#include "screens/world_raid_room/world_raid_game_room_player_ui.h"

#include "base/records/arenas/br_room_user_info.h"

COMPONENT(WorldRaidGameRoomPlayerUI)

void WorldRaidGameRoomPlayerUI::Init(const Ref<BRRoomUserInfo>& userInfo)
{
    Object()->Show(bool(userInfo));
    if (userInfo)
        ShowPlayer(*userInfo, userInfo->GameRoomReady && !userInfo->bOffline);
}
