#pragma once

#include "account/auth.h"
#include "engine/scene/component.h"
#include "net/protocol/center_server_c2s_proxy.h"
#include "net/protocol/center_server_s2c_stub.h"
#include "net/transport/net_client.h"

// A bot's sign-in: it finds or makes its account, and asks for the game server.
class BRNetCenterServerBotTest : public Component {
public:
    void Connect();
    void Disconnect() { client = nullptr; }

    // The code of the last reply, or of the one that refused.
    Stream<std::int32_t> ConnectGameServerInfoAck() const { return _connectGameServerInfoAck; }

    std::string deviceName;
    std::int32_t selectServerGroup = 0;
    std::string hostname;
    std::int32_t port = 0;

    std::int32_t userAccountID = 0;
    std::string gameserverHostname;
    std::int32_t gameserverPort = 0;

    FIELDS_OF(Component)

protected:
    void Update() override;
    void Destroyed() override { Disconnect(); }

private:
    void OnJoinServerComplete(ErrorType result);
    bool GetServerGroupInfoAck(std::int32_t error, const std::vector<Ref<BRServerGroupInfo>>& groups,
                               const std::vector<Ref<BRAccountInfo>>& accounts);
    bool CreateAccountInfoAck(std::int32_t error, const Ref<BRAccountInfo>& info);
    bool GetConnectGameServerInfoAck(std::int32_t error, const std::string& host, std::int32_t hostPort);

    Ref<BRAccountInfo> ChooseAccount();
    void AskForGameServer(const BRAccountInfo& account);

    std::vector<CenterserverGroupInfo> groupInfo;
    Subject<std::int32_t> _connectGameServerInfoAck;
    CenterServerC2S::Proxy proxy;
    CenterServerS2C::Stub stub;
    Ref<CNetClient> client;
};
