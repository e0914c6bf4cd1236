#include "net/session/br_net_game_server.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "net/transport/net_client.h"

static Managed<BRNetGameServer> session;

BRNetGameServer& BRNetGameServer::Instance()
{
    return *session;
}

BRNetGameServer::BRNetGameServer() : stub(Ref<GameServerS2C::Stub>::Make())
{
    WatchForLosses(proxy);

    // Nobody waits for this reply, so a save that was refused would go unnoticed.
    stub->ClientStringDataSaveAck = [](std::int32_t error, const auto&...) {
        if (error != 0)
            Log::Error("the server refused to save the equipment sets: error {}", error);
        return true;
    };
}

BRNetGameServer::~BRNetGameServer() = default;

void BRNetGameServer::Update()
{
    try {
        if (client)
            client->FrameMove();
    } catch (const std::exception& error) {
        Log::Error("BRNetGameServer {}, {}", GetConnectedState(), error.what());
    }
    PublishLosses();
}
