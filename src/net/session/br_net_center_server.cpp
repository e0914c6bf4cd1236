#include "net/session/br_net_center_server.h"

#include "net/protocol/center_server_s2c_stub.h"
#include "net/transport/net_client.h"

COMPONENT(BRNetCenterServer)

BRNetCenterServer::BRNetCenterServer() : stub(Ref<CenterServerS2C::Stub>::Make())
{
    WatchForLosses(proxy);
}

BRNetCenterServer::~BRNetCenterServer() = default;

void BRNetCenterServer::Disconnect()
{
    client = nullptr;
    isConnectServer = false;
}

void BRNetCenterServer::Update()
{
    PublishLosses();
    if (client)
        client->FrameMove();
}
