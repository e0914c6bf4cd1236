#include "net/session/br_net_match_server.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "net/protocol/match_server_s2c_stub.h"
#include "net/transport/net_client.h"

static Managed<BRNetMatchServer> session;

BRNetMatchServer& BRNetMatchServer::Instance()
{
    return *session;
}

BRNetMatchServer::BRNetMatchServer() : stub(Ref<MatchServerS2C::Stub>::Make())
{
    WatchForLosses(proxy);
}

BRNetMatchServer::~BRNetMatchServer() = default;

void BRNetMatchServer::Disconnect()
{
    client = nullptr;
    isConnectServer = false;
}

void BRNetMatchServer::Update()
{
    try {
        if (client)
            client->FrameMove();
    } catch (const std::exception& error) {
        Log::Error("BRNetGameServer{}", error.what());
    }
    PublishLosses();
}
