/*
 * Maps an arena kind to its request, its reply and its lobby scene. OpenLobbyWhenAdmitted only
 * listens, so a caller has to send the request through Ask as well.
 */
#include "framework/actions/arena_doors.h"

#include "data/player/battles/arena.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/game_server/world_arena.h"
#include "net/protocol/game/arenas.h"
#include "net/protocol/game/world_arena.h"

namespace ArenaDoors {

void Ask(ArenaKind kind)
{
    if (kind == ArenaKind::Arena)
        GameServer::CheckArenaInfoReq(BMUserInfo::GetArenaDefenceTeamInfo());
    else if (kind == ArenaKind::TagArena)
        GameServer::CheckTagArenaInfoReq(BMUserInfo::GetTagArenaDefenceTeamInfo());
    else
        GameServer::JoinWorldArenaReq();
}

Stream<> OnAdmitted(ArenaKind kind)
{
    if (kind == ArenaKind::Arena)
        return GameServer::OnCheckArenaInfoAck().AsSignal();
    return (kind == ArenaKind::TagArena ? GameServer::OnCheckTagArenaInfoAck() : GameServer::OnJoinWorldArenaAck()).AsSignal();
}

SceneType LobbyOf(ArenaKind kind)
{
    // The kind's number is the index, so the order here must be that of ArenaKind. A new kind
    // needs its own entry, and its own branches above, where it would otherwise pass for the world
    // arena.
    constexpr SceneType Lobbies[] = {SceneType::EPvPEntrance, SceneType::ETagArenaEntrance, SceneType::EWorldArenaEntrance};
    return Lobbies[ToInt(kind)];
}

void OpenLobbyWhenAdmitted(Owner* owner, ArenaKind kind)
{
    // First ends the subscription after one admission, so a later reply does not load the lobby
    // again.
    OnAdmitted(kind).First().Subscribe(owner, [kind] { BMScene::LoadScene(LobbyOf(kind)); });
}

} // namespace ArenaDoors
