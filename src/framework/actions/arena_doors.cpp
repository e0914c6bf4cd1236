#include "framework/actions/arena_doors.h"

#include "data/player/battles/arena.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"

namespace ArenaDoors {

void Ask(ArenaKind kind)
{
    auto& proxy = BRNetGameServer::Instance().proxy;
    if (kind == ArenaKind::Arena)
        proxy.CheckArenaInfoReq(RmiContext::Reliable, BMUserInfo::GetArenaDefenceTeamInfo());
    else if (kind == ArenaKind::TagArena)
        proxy.CheckTagArenaInfoReq(RmiContext::Reliable, BMUserInfo::GetTagArenaDefenceTeamInfo());
    else
        proxy.JoinWorldArenaReq(RmiContext::Reliable);
}

Stream<> OnAdmitted(ArenaKind kind)
{
    const auto& session = BRNetGameServer::Instance();
    if (kind == ArenaKind::Arena)
        return session.OnCheckArenaInfoAck().AsSignal();
    return (kind == ArenaKind::TagArena ? session.OnCheckTagArenaInfoAck() : session.OnJoinWorldArenaAck()).AsSignal();
}

void OpenLobbyWhenAdmitted(Owner* owner, ArenaKind kind)
{
    constexpr SceneType Lobbies[] = {SceneType::EPvPEntrance, SceneType::ETagArenaEntrance, SceneType::EWorldArenaEntrance};
    OnAdmitted(kind).First().Subscribe(owner, [lobby = Lobbies[ToInt(kind)]] { BMScene::LoadScene(lobby); });
}

} // namespace ArenaDoors
