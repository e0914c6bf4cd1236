#pragma once

#include "net/protocol/match_server_c2s_proxy.h"
#include "sample/server/core/realm.h"
#include "sample/server/local_servers.h"
#include "support/sent_calls.h"

namespace GameServerC2S {
class Proxy;
} // namespace GameServerC2S

// A second veteran, whose requests go straight to the servers' handlers.
class Rival {
    // Held so that a new call compiles only the tests that send to the game server.
    const Ref<GameServerC2S::Proxy> gameProxy;

public:
    explicit Rival(LocalServers& servers);

    // Looks for a ranked match in the world arena, and answers the reply's code.
    std::int32_t SearchRankedMatch();

    // Whether he has got that notice since the last Flush.
    bool Heard(std::int32_t noticeID) const { return std::ranges::count(heard->messages, noticeID, &Message::ID) > 0; }

    // Hands in what was sent through the two proxies, and answers the code of the last reply.
    std::int32_t Flush();

    GameServerC2S::Proxy& game;
    MatchServerC2S::Proxy match;
    std::int32_t accountID = -1;
    Ref<Server::Visitor> atGame, atMatch;

private:
    Ref<Server::Visitor> Connect(Server::Service service);

    Server::Realm* realm = nullptr;
    Ref<SentCalls> toGame, toMatch = SentCalls::Of(match), heard = Ref<SentCalls>::Make();
};
