#pragma once

#include "engine/core/ordered_map.h"
#include "engine/flow/sequence.h"
#include "engine/scene/component.h"

class BRNetCenterServerBotTest;
class BRNetGameServerBotTest;

// The load test. Its bots climb by a tenth of the wanted number in each round, and are dropped once they have passed it. In each
// round every bot that is logged in sends the chosen requests.
class BotTest : public Component {
public:
    void SetClientMaxCnt(std::int32_t count) { cntBot = count; }
    void CreateClient(std::int32_t count);

    // Switches the request of that name on or off.
    void SendServerPacket(const std::string& fuction);

    std::string centerserverhost;
    std::int32_t centerserverport = 0;
    std::string deviceName;       // the bots' device ids begin with it
    std::int32_t serverGroup = 1; // -1 lets each bot take the first in which it has an account
    std::int32_t cntBot = 0;
    FIELDS_OF(Component, centerserverhost, centerserverport, deviceName, serverGroup, cntBot)
    METHODS(SetClientMaxCnt, CreateClient, SendServerPacket)

    std::vector<Link<BRNetGameServerBotTest>> listGameServer; // in the order of their logins

protected:
    void Start() override { Run(Load()); }

private:
    Sequence Load();
    void CreateGameBot(const BRNetCenterServerBotTest& signedIn);
    void DropBots();

    std::int32_t cntDevice = 0; // bots made since the last drop
    OrderedMap<std::string, bool> dicCheckUpdate;
};
