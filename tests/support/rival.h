#pragma once

#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/match_server_c2s_proxy.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"
#include "sample/server/local_servers.h"
#include "support/sent_calls.h"

// A second veteran, whose requests go straight to the servers' handlers.
class Rival {
public:
    explicit Rival(LocalServers& servers)
    {
        servers.Run([this] {
            realm = &Server::Transaction::Current().realm;
            accountID = Server::CreateAccount(PlayerKind::Veteran);
        });
        atGame = Connect(Server::Service::Game);
        atGame->accountID = accountID;
        atMatch = Connect(Server::Service::Match);
    }

    // Whether he has got that notice since the last Flush.
    bool Heard(std::int32_t noticeID) const { return std::ranges::count(heard->messages, noticeID, &Message::ID) > 0; }

    // Hands in what was sent through the two proxies, and answers the code of the last reply of the match server.
    std::int32_t Flush()
    {
        heard->messages.clear();
        std::int32_t replyID = 0;
        for (const auto& [sent, visitor] : {std::pair(toGame, atGame), {toMatch, atMatch}})
            for (Message& request : std::exchange(sent->messages, {})) {
                const Server::CallInfo& call = *Server::FindCall(visitor->service, request.ID());
                replyID = call.replyID;
                Server::Answer(*realm, visitor, call, request);
            }
        return std::ranges::find(heard->messages, replyID, &Message::ID)->Read<std::int32_t>();
    }

    GameServerC2S::Proxy game;
    MatchServerC2S::Proxy match;
    std::int32_t accountID = -1;
    Ref<Server::Visitor> atGame, atMatch;

private:
    Ref<Server::Visitor> Connect(Server::Service service)
    {
        return realm->visitors.emplace_back(Ref<Server::Visitor>::Of(
            {.service = service, .channel = heard, .dismiss = [] {}, .told = Ref<BRCheckServerInfo>::Make()}));
    }

    Server::Realm* realm = nullptr;
    Ref<SentCalls> toGame = SentCalls::Of(game), toMatch = SentCalls::Of(match), heard = Ref<SentCalls>::Make();
};
