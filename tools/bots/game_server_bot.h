#pragma once

#include "engine/scene/component.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/transport/net_client.h"

namespace GameServerS2C {
class Stub;
} // namespace GameServerS2C

// A bot's connection to the game server. It logs in, and keeps nothing of what it is told.
class BRNetGameServerBotTest : public Component {
public:
    // Drops the present connection for a fresh one.
    void InitGameServerObject();
    void Connect();
    void DisconnectSocket() { client = nullptr; }

    IsConnectedState GetConnectedState() const { return client ? client->GetConnectedState() : IsConnectedState::SocketNone; }
    bool IsRealConnectServer() const { return client && client->IsConnected(); }

    // 0, when the login is complete.
    Stream<std::int32_t> ConnectGameServerInfoAck() const { return _connectGameServerInfoAck; }

    GameServerC2S::Proxy proxy;
    Ref<GameServerS2C::Stub> stub;
    std::string hostname;
    std::int32_t port = 0;
    std::string userDeviceID;
    std::int32_t userAccountID = 0;

    FIELDS_OF(Component)

protected:
    void Update() override;
    void Destroyed() override { DisconnectSocket(); }

private:
    void BindReplies();
    void OnJoinServerComplete(ErrorType result);
    void OnLeaveServer(ErrorType result);

    Ref<CNetClient> client;
    bool isConnectServer = false;
    Subject<std::int32_t> _connectGameServerInfoAck;
};
