#include "tools/bots/bot_test.h"

#include "tools/bots/center_server_bot.h"
#include "tools/bots/game_server_bot.h"

COMPONENT(BotTest)

namespace {

using Proxy = GameServerC2S::Proxy;

constexpr double IdleSeconds = 1;
constexpr double RoundSeconds = 10;
constexpr double SecondsBetweenBots = 0.02;
constexpr std::int32_t RoundsToClimb = 10;

constexpr std::pair<const char*, void (Proxy::*)()> Requests[] = {
    {"DungeonSceneJoinReq", &Proxy::DungeonSceneJoinReq},
    {"GetDungeonAutoPlayRewardReq", &Proxy::GetDungeonAutoPlayRewardReq},
    {"CheckEventInfoReq", &Proxy::CheckEventInfoReq},
    {"CheckServerInfoReq", &Proxy::CheckServerInfoReq},
};

} // namespace

void BotTest::SendServerPacket(const std::string& fuction)
{
    dicCheckUpdate[fuction] = !dicCheckUpdate.Get(fuction);
}

// A bot that the center server has refused has nowhere to go on to.
void BotTest::CreateClient(std::int32_t count)
{
    for (std::int32_t i = 0; i < count; ++i) {
        const auto bot = Object()->AddChild("CenterBot")->Add<BRNetCenterServerBotTest>();
        bot->hostname = centerserverhost;
        bot->port = centerserverport;
        bot->selectServerGroup = serverGroup;
        bot->deviceName = deviceName + std::to_string(cntDevice++);
        bot->ConnectGameServerInfoAck().Subscribe(bot.Get(), [this, bot](std::int32_t error) {
            if (error == 0)
                CreateGameBot(*bot);
            bot->Object()->Destroy();
        });
        bot->Connect();
    }
}

void BotTest::CreateGameBot(const BRNetCenterServerBotTest& signedIn)
{
    const auto bot = Object()->AddChild("GameBot")->Add<BRNetGameServerBotTest>();
    bot->userAccountID = signedIn.userAccountID;
    bot->userDeviceID = signedIn.deviceName;
    bot->hostname = signedIn.gameserverHostname;
    bot->port = signedIn.gameserverPort;
    bot->ConnectGameServerInfoAck().Subscribe(bot.Get(), [this, bot] {
        bot->proxy.CheckServerInfoReq();
        listGameServer.push_back(bot);
    });
    bot->InitGameServerObject();
    bot->Connect();
}

// New bots then take the same device ids again.
void BotTest::DropBots()
{
    for (; cntDevice > 0; --cntDevice) {
        if (listGameServer.empty())
            continue;
        listGameServer.front()->DisconnectSocket();
        listGameServer.front()->Object()->Destroy();
        listGameServer.erase(listGameServer.begin());
    }
}

Sequence BotTest::Load()
{
    while (true) {
        while (cntBot == 0)
            co_await Seconds(IdleSeconds);
        if (cntBot < std::ssize(listGameServer))
            DropBots();
        else
            CreateClient(cntBot / RoundsToClimb);
        co_await Seconds(RoundSeconds);

        for (std::size_t i = 0; i < listGameServer.size(); ++i) {
            for (const auto& [name, send] : Requests)
                if (dicCheckUpdate.Get(name))
                    (listGameServer[i]->proxy.*send)();
            co_await Seconds(SecondsBetweenBots);
        }
    }
}
