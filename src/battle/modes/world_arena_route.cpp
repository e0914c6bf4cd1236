/*
 * Lets either client end a world arena battle by giving up, makes the client that remains the host
 * when the other drops out, and sends the battle's packets through the match server.
 */
#include "battle/modes/world_arena_route.h"

#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "net/session/br_net_match_server.h"

using enum PlayPacketClassType;

void WorldArenaRoute::ClickGiveUPBtn(Battle& battle)
{
    RM_GiveUpNot(battle, /*enermy=*/false);
    if (!battle.checkGameEnd)
        Relay(battle, *PlayGamePacket::Of(EGiveUpEndGameSyncInfo, GiveUpEndGameSyncPacket{}));
}

// A battle that is decided can't be given up any more.
void WorldArenaRoute::RM_GiveUpNot(Battle& battle, bool enermy)
{
    // Read before TakeOver: a battle decided earlier gets no EndGameReq from here, while one that
    // becomes decided during TakeOver keeps its verdict and is still reported.
    const bool wasDecided = battle.checkGameEnd;
    TakeOver(battle);
    if (wasDecided || !battle.IsRoomManager())
        return;
    if (!battle.checkGameEnd)
        DecideBattle(battle, enermy ? DungeonClear::Won : DungeonClear::Lost);
    EndGameReq(battle);
}

// Whoever stays is host.
void WorldArenaRoute::OnOfflineUserInfoNot(Battle& battle, std::int32_t account, std::int32_t hostAccount)
{
    // The hostAccount that came with the notice isn't used for the record. The record is set
    // first, so this client already counts as host while the base class handles the notice.
    BMUserInfo::State().worldArenaInfo->hostAccountID = BMUserInfo::State().AccountID;
    MatchRoute::OnOfflineUserInfoNot(battle, account, hostAccount);
}

void WorldArenaRoute::Pass(const Ref<BRPlayGamePacket>& packet, const Snapshot& snapshot)
{
    BRNetMatchServer::Instance().SendArenaSyncNot(packet, snapshot);
}
