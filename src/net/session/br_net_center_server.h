#pragma once

#include "engine/scene/component.h"
#include "net/protocol/center_server_c2s_proxy.h"
#include "net/session/server_session.h"

namespace CenterServerS2C {
class Stub;
} // namespace CenterServerS2C

// A session with the center server, which knows the player's accounts and names the game server. It is put on an
// object of its own for one sign-in or one reconnection, and its connection ends with that object.
class BRNetCenterServer : public Component, public ServerSession {
public:
    BRNetCenterServer();
    ~BRNetCenterServer() override;

    // Drops the connection, if there is one. Only the loss of its requests is published.
    void Disconnect();

    ReplyStream<std::int32_t> OnConnnectServer;         // an ErrorType
    ReplyStream<std::int32_t> OnGetServerGroupInfoAck;  // a BMError
    ReplyStream<std::int32_t> ConnectGameServerInfoAck; // a BMError

    CenterServerC2S::Proxy proxy;
    Ref<CenterServerS2C::Stub> stub;

    bool isConnectServer = false; // the connection has joined

    FIELDS_OF(Component)

protected:
    void Update() override;
    void Destroyed() override { Disconnect(); }
};
