/*
 * Gives the raid screens access to the two server links and the room's record, and keeps that
 * record up to date when a player's connection drops or returns. The record is changed first and
 * the redraw runs after it, so the screen draws the new state.
 */
#include "screens/world_raid_room/raid_room_link.h"

#include "base/records/arenas/br_room_user_info.h"
#include "base/records/br_pair_int2.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "net/match_server/arena_rooms.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

namespace RaidRoom {

namespace {

constexpr std::int32_t NoHostNamed = -1;

// An account that the room doesn't list is passed over.
void MarkOffline(std::int32_t accountID, bool isOffline)
{
    if (const auto user = Info().GetRoomUserInfoByAccountID(accountID))
        user->bOffline = isOffline;
}

} // namespace

BRNetGameServer& Game()
{
    return BRNetGameServer::Instance();
}

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

const WorldRaidInfo& Info()
{
    return *BMUserInfo::State().worldRaidInfo;
}

void FollowPresence(Owner* owner, const std::function<void()>& redraw)
{
    MatchServer::OnOfflineUserInfoNot().Subscribe(owner, [redraw](const Ref<BRPairInt2>& notice) {
        MarkOffline(notice->first, true);
        // A notice of 7 and 12 marks account 7 offline and makes 12 the host; 7 and -1 leaves the
        // host as he is.
        if (notice->second != NoHostNamed)
            BMUserInfo::State().worldRaidInfo->SetRoomHostUserAccount(notice->second);
        redraw();
    });
    MatchServer::OnOnlineUserInfoNot().Subscribe(owner, [redraw](std::int32_t accountID) {
        MarkOffline(accountID, false);
        redraw();
    });
}

} // namespace RaidRoom
