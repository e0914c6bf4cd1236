/*
 * Keeps the link to the match server and decides in each frame whether its messages may be handled
 * yet. Connect starts from a clean state and opens the address held in the player's state, and the
 * join's result is published to the screens. Update holds messages back while a scene changes or a
 * live battle opens, yet goes on pumping. The game session asks IsBattleOpening to hold its own
 * messages for the same battle.
 */
#include "net/session/br_net_match_server.h"

#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "framework/scenes/bm_scene.h"
#include "net/match_server/arena_rooms.h"
#include "net/protocol/match_server_c2s_proxy.h"
#include "net/protocol/match_server_s2c_stub.h"
#include "net/session/reply_binding.h"
#include "net/transport/error_type.h"
#include "net/transport/net_client.h"

namespace {

Managed<BRNetMatchServer> session;

} // namespace

BRNetMatchServer& BRNetMatchServer::Instance()
{
    return *session;
}

BRNetMatchServer::BRNetMatchServer() : proxy(Ref<MatchServerC2S::Proxy>::Make()), stub(Ref<MatchServerS2C::Stub>::Make())
{
    Watch(*proxy);
    Replies::Binding<MatchServerS2C::Stub>::BindAll(*stub, *this);
    // Update takes the flag back, so a newly loaded scene costs one frame of silence.
    BMScene::OnLoadScene().Subscribe(&lifetime, [this] { isSceneNew = true; });
}

BRNetMatchServer::~BRNetMatchServer() = default;

// The merged stream doesn't end with its first value: a link lost after a successful join comes
// through as a connect failure too.
Stream<std::int32_t> BRNetMatchServer::OnJoinEnded() const
{
    return MatchServer::OnConnnectServer().Merge(
        OnLinkLost().Select([](Nothing) { return ToInt(ErrorType::ErrorType_TCPConnectFailure); }));
}

void BRNetMatchServer::Connect()
{
    if (IsRealConnectServer())
        return;
    // What was asked of a connection that failed is lost, not asked of the next one.
    Disconnect();
    // Read at each connect, so a newer address counts from the next one. The arena info must exist
    // by then.
    const WorldArenaInfo& arena = *BMUserInfo::State().worldArenaInfo;
    Open(*proxy, *stub, arena.matchHostName, arena.matchHostport);
    Log::Info("matchServerConnect : {}", BMUserInfo::GetTimeToString());
}

void BRNetMatchServer::Disconnect()
{
    client = nullptr;
    isConnectServer = false;
}

void BRNetMatchServer::Update()
{
    // The exchange stands first so that it runs in every frame. Behind another condition it could
    // be skipped, and the flag would silence a later frame instead.
    const bool isHeard = !std::exchange(isSceneNew, false) && !BMScene::isMoveScene() && !openingBattle;
    if (client)
        client->HoldBack(!isHeard);
    if (const auto error = Pump())
        Log::Error("BRNetGameServer{}", *error);
    // What was lost with a link that was given up is no news to the next scene.
    if (isHeard || !client)
        PublishLosses();
}

bool BRNetMatchServer::IsBattleOpening() const
{
    const SceneType scene = BMScene::CurrentScene();
    const bool isLive = scene == SceneType::EWorldArenaPlay || scene == SceneType::EWorldRaidMultyPlay;
    // The scene type alone isn't enough: a live battle that has finished loading must hear its
    // messages.
    return openingBattle || (isLive && BMScene::isMoveScene());
}

void BRNetMatchServer::OnJoinServerComplete(ErrorType errorType)
{
    Log::Info("OnJoinServerComplete : {} {}", errorType, BMUserInfo::GetTimeToString());
    // A failure needs no reset here, as Connect has cleared the flag through Disconnect.
    if (errorType == ErrorType::ErrorType_Ok)
        isConnectServer = true;
    Replies::Publish(MatchServer::OnConnnectServer, ToInt(errorType));
}

void BRNetMatchServer::OnLeaveServer(ErrorType errorType)
{
    Log::Info("OnLeaveServer : {}", errorType);
}
