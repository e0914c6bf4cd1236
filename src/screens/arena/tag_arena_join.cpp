/*
 * Prepares the local state for a tag arena match and sends the request to join it.
 */
#include "screens/arena/tag_arena_join.h"

#include "data/player/battles/battle_random.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/player_state.h"
#include "net/protocol/game/arenas.h"

void SendJoinTagArena(const PartySlots& changed, bool isSkipped)
{
    PlayerState& player = BMUserInfo::State();
    // Has to come before the request, which passes the seed on to the server.
    BMUserInfo::initPlayRand();
    BMUserInfo::InitTagArenaLocalInfo();
    player.skipBattleTagPvp = isSkipped;
    GameServer::JoinTagArenaReq(changed, player.tagArenaMatchUserInfo->selectTagArenaMatchUserUID.Value(), player.SelectDungeon,
                                BMUserInfo::GetPlayRandomSeed());
}
