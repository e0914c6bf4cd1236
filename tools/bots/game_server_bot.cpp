/*
 * Connects one bot to the game server and logs it in. Connect makes the client if there is none,
 * binds the reply handlers and opens the connection, and Update keeps the client moving. A
 * successful join sends LogInReq, and LogInAck06 publishes 0 to whoever waits for the login. The
 * host, port, device and account have to be set before Connect.
 */
#include "tools/bots/game_server_bot.h"

#include "base/enums/auth_type.h"
#include "base/enums/market_type.h"
#include "base/settings.h"
#include "content/texts/language.h"
#include "net/protocol/game_server_s2c_stub.h"

COMPONENT(BRNetGameServerBotTest)

void BRNetGameServerBotTest::InitGameServerObject()
{
    isConnectServer = false;
    client = Ref<CNetClient>::Make();
    proxy = {};
    stub = Ref<GameServerS2C::Stub>::Make();
}

void BRNetGameServerBotTest::Connect()
{
    // After DisconnectSocket there is no client, so proxy and stub are made anew with it. That is
    // why the handlers are bound on each connect.
    if (!client)
        InitGameServerObject();
    if (client->IsConnected())
        return;

    isConnectServer = false;
    Log::Info("hostname : {}", hostname);
    Log::Info("port : {}", port);
    client->AttachProxy(proxy);
    client->AttachStub(*stub);
    BindReplies();
    client->Connect({.hostname = hostname,
                     .port = port,
                     .OnJoinServerComplete = [this](ErrorType result) { OnJoinServerComplete(result); },
                     .OnLeaveServer = [this](ErrorType result) { OnLeaveServer(result); }});
}

// What a bot asks for is taken quietly: a reply without a handler would print a line each time.
void BRNetGameServerBotTest::BindReplies()
{
    const auto ignore = [](auto&... handlers) { ((handlers = [](const auto&...) { return true; }), ...); };
    ignore(stub->LogInAck01, stub->LogInAck02, stub->LogInAck03, stub->LogInAck04, stub->LogInAck05, stub->DungeonSceneJoinAck,
           stub->GetDungeonAutoPlayRewardAck, stub->CheckEventInfoAck, stub->CheckServerInfoAck);
    stub->LogInAck06 = [this](const auto&) {
        _connectGameServerInfoAck.Publish(0);
        return true;
    };
}

void BRNetGameServerBotTest::Update()
{
    try {
        // The client is null before the first Connect and after DisconnectSocket. An exception
        // ends in the log and does not leave Update.
        if (client)
            client->FrameMove();
    } catch (const std::exception& error) {
        Log::Error("BRNetGameServer {}, {}", GetConnectedState(), error.what());
    }
}

void BRNetGameServerBotTest::OnJoinServerComplete(ErrorType result)
{
    Log::Info("OnJoinServerComplete() {}", result);
    // A failed join stops before the exchange and leaves the flag alone. Of the successful ones,
    // only the first since Connect sends a login.
    if (result != ErrorType::ErrorType_Ok || std::exchange(isConnectServer, true))
        return;
    const std::int32_t market = ToInt(MarketType::AOS);
    proxy.LogInReq(userDeviceID, userAccountID, ToInt(AuthType::None), market, Settings::Current().version, userDeviceID,
                   /*DeviceType=*/market, ToInt(BMString::CurrentLanguage()),
                   /*CheckCarrier=*/0, /*ResourceVersion=*/0);
}

void BRNetGameServerBotTest::OnLeaveServer(ErrorType result)
{
    Log::Info("OnLeaveServer() {}", result);
    if (result == ErrorType::ErrorType_DisconnectFromRemote && client)
        isConnectServer = false;
}
