#include "battle/modes/world_arena_route.h"

#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "data/player/player_state.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

using enum PlayPacketClassType;

void WorldArenaRoute::ClickGiveUPBtn(Battle& battle)
{
    RM_GiveUpNot(battle, false);
    if (!battle.checkGameEnd)
        Relay(battle, *PlayGamePacket::Of(EGiveUpEndGameSyncInfo, GiveUpEndGameSyncPacket{}));
}

// A battle that is decided can't be given up any more.
void WorldArenaRoute::RM_GiveUpNot(Battle& battle, bool enermy)
{
    const bool wasDecided = battle.checkGameEnd;
    TakeOver(battle);
    if (wasDecided || !battle.IsRoomManager())
        return;
    if (!battle.checkGameEnd)
        DecideBattle(battle, enermy ? DungeonClear::Won : DungeonClear::Lost);
    EndGameReq(battle);
}

void WorldArenaRoute::ReconnectReq(Battle& battle, std::int32_t account)
{
    if (account != BMUserInfo::State().AccountID)
        return;
    battle.Close();
    BRNetGameServer& game = BRNetGameServer::Instance();
    game.DisconnectBackground();
    game.ConnectCenterServer();
}

void WorldArenaRoute::Relay(Battle& battle, const PlayGamePacket& packet)
{
    const auto snapshot = [&]() -> Ref<BRPlayGamePacket> {
        return PlayGamePacket::Of(EStartSyncAllInfo, StartSyncAllInfo::Of(battle));
    };
    BRNetMatchServer::Instance().SendArenaSyncNot(Ref<BRPlayGamePacket>::Of(packet), snapshot);
}

void WorldArenaRoute::OweSnapshot()
{
    BRNetMatchServer::Instance().onlineMatchServerPacket = true;
}
