#include "widgets/social/raid_room_chat.h"

#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/social/chat.h"
#include "net/protocol/match/raid_rooms.h"
#include "widgets/social/chat_lines.h"

void SayInRaidRoom(ECHAT_TYPE type, std::string message)
{
    const auto line = ChatLines::Compose(type, std::move(message));
    BMUserInfo::AddWorldRaidChat(line);
    MatchServer::WorldRaidChatReq(BMUserInfo::State().worldRaidInfo->RoomIndex(), line);
}
