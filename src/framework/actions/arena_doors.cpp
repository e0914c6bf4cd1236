#include "framework/actions/arena_doors.h"

#include "data/player/battles/arena.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"

namespace ArenaDoors {

void Ask(ArenaKind kind)
{
    auto& proxy = BRNetGameServer::Instance().proxy;
    if (kind == ArenaKind::Arena)
        proxy.CheckArenaInfoReq(BMUserInfo::GetArenaDefenceTeamInfo());
    else if (kind == ArenaKind::TagArena)
        proxy.CheckTagArenaInfoReq(BMUserInfo::GetTagArenaDefenceTeamInfo());
    else
        proxy.JoinWorldArenaReq();
}

Stream<> OnAdmitted(ArenaKind kind)
{
    const auto& session = BRNetGameServer::Instance();
    if (kind == ArenaKind::Arena)
        return session.OnCheckArenaInfoAck().AsSignal();
    return (kind == ArenaKind::TagArena ? session.OnCheckTagArenaInfoAck() : session.OnJoinWorldArenaAck()).AsSignal();
}

SceneType LobbyOf(ArenaKind kind)
{
    constexpr SceneType Lobbies[] = {SceneType::EPvPEntrance, SceneType::ETagArenaEntrance, SceneType::EWorldArenaEntrance};
    return Lobbies[ToInt(kind)];
}

void OpenLobbyWhenAdmitted(Owner* owner, ArenaKind kind)
{
    OnAdmitted(kind).First().Subscribe(owner, [kind] { BMScene::LoadScene(LobbyOf(kind)); });
}

} // namespace ArenaDoors
