#pragma once

#include "net/protocol/game_server_c2s_proxy.h"
#include "net/session/game_reply_streams.h"
#include "net/session/server_session.h"

namespace GameServerS2C {
class Stub;
} // namespace GameServerS2C

// The one session with the game server, for the whole run. Screens send through its proxy and listen to its streams:
//     BRNetGameServer::Instance().proxy.UnitLevelUpReq(RmiContext::Reliable, hero->UID);
class BRNetGameServer : public ServerSession, public GameReplyStreams {
public:
    static BRNetGameServer& Instance();

    BRNetGameServer();
    ~BRNetGameServer();

    // Once a frame: pumps the connection, if there is one. A handler's error is logged.
    void Update();

    GameServerC2S::Proxy proxy;
    Ref<GameServerS2C::Stub> stub;

    // The game server's address, as the center server gave it.
    std::string hostname;
    std::int32_t port = 0;

    bool isConnectServer = false; // the connection has joined and the login was asked for
};
