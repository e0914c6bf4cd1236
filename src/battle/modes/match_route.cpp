/*
 * Sends a live battle's steps on to a match server room, and starts a new connection to the game
 * server when this player has to reconnect.
 */
#include "battle/modes/match_route.h"

#include "battle/core/battle.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "content/rows/battle/passive_rows.h"
#include "data/player/player_state.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

void MatchRoute::ReconnectReq(Battle& battle, std::int32_t account)
{
    // A request that names another account leaves this client's battle untouched.
    if (account != BMUserInfo::State().AccountID)
        return;
    // The battle is closed before the connection is touched.
    battle.Close();
    BRNetGameServer& game = BRNetGameServer::Instance();
    game.DisconnectBackground();
    game.ConnectCenterServer();
}

void MatchRoute::Relay(Battle& battle, const PlayGamePacket& packet)
{
    if (!isHeard)
        return;
    // The snapshot is passed as a function, so it is built only if Pass calls it. It holds the
    // battle by reference, so Pass must not keep it for later.
    Pass(Ref<BRPlayGamePacket>::Of(packet), [&]() -> Ref<BRPlayGamePacket> {
        return PlayGamePacket::Of(PlayPacketClassType::EStartSyncAllInfo, StartSyncAllInfo::Of(battle));
    });
}

void MatchRoute::OweSnapshot()
{
    // The debt is noted on the session, not in this route, so it doesn't end with this object.
    BRNetMatchServer::Instance().onlineMatchServerPacket = true;
}
