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
    // These two outlast the sessions: a group request is outstanding; either server has kicked the player in this run.
    static bool& sendGetServerGroupInfoReq();
    static bool& userKick();

    BRNetCenterServer();
    ~BRNetCenterServer() override;

    // To the center server that the server directory names now, unless it is connected. Without one the player is told.
    void Connect();

    // What follows on the way from there to a game server.
    struct Way {
        std::function<void()> joined, groupsListed, gameServerNamed;
        std::function<void(std::int32_t error)> centerFailed;
        std::function<void()> gameServerFailed;
    };
    // Connects, and follows that way as long as this session lasts.
    void Lead(Way way);

    // Drops the connection, if there is one. Only the loss of its requests is published.
    void Disconnect();

    // Whether the directory still names the server of the last Connect.
    bool CheckSameServer() const;

    // Asks for the groups and the current account's players in them, unless that request is outstanding.
    void RequestServerGroups();

    // Makes that account the player's, and asks for the game server of its group.
    void RequestGameServer(const BRAccountInfo& account);

    ReplyStream<std::int32_t> OnConnnectServer;         // an ErrorType
    ReplyStream<std::int32_t> OnGetServerGroupInfoAck;  // a BMError
    ReplyStream<std::int32_t> ConnectGameServerInfoAck; // a BMError; also that of a refused creation of an account

    CenterServerC2S::Proxy proxy;
    Ref<CenterServerS2C::Stub> stub;

    bool isConnectServer = false; // the connection has joined

    FIELDS_OF(Component)

protected:
    void Update() override;
    void Destroyed() override { Disconnect(); }

private:
    void OnJoinServerComplete(ErrorType errorType) override;
    void OnLeaveServer(ErrorType errorType) override;

    bool GetServerGroupInfoAck(std::int32_t error, const std::vector<Ref<BRServerGroupInfo>>& groups,
                               const std::vector<Ref<BRAccountInfo>>& accounts);
    bool GetConnectGameServerInfoAck(std::int32_t error, const std::string& host, std::int32_t port);
    bool CreateAccountInfoAck(std::int32_t error, const Ref<BRAccountInfo>& account);

    std::string currentHost;
    std::int32_t currentPort = 0;
};
