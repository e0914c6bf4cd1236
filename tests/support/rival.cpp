/*
 * Plays a second account without a client. The proxies' calls are recorded, and Flush passes them
 * directly to the server's handlers as coming from his game or match visitor. Both visitors write
 * into one shared recorder, where Flush finds the reply and Heard finds notices.
 */
#include "support/rival.h"

#include "net/protocol/game_server_c2s_proxy.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/transaction.h"

Rival::Rival(LocalServers& servers) : gameProxy(Ref<GameServerC2S::Proxy>::Make()), game(*gameProxy), toGame(SentCalls::Of(game))
{
    servers.Run([this] {
        realm = &Server::Transaction::Current().realm;
        accountID = Server::CreateAccount(Server::PlayerKind::Veteran);
    });
    atGame = Connect(Server::Service::Game);
    atGame->accountID = accountID;
    atMatch = Connect(Server::Service::Match);
}

std::int32_t Rival::SearchRankedMatch()
{
    constexpr std::int32_t Ranked = 1;
    game.StartMatchWorldArenaReq({}, Ranked);
    return Flush();
}

std::int32_t Rival::Flush()
{
    // Cleared first, so that only replies and notices from this flush are found afterwards.
    heard->messages.clear();
    std::int32_t replyID = 0;
    // Game requests are handled before match requests, in whatever order they were sent. At least
    // one must be waiting, as a reply is read at the end.
    for (const auto& [sent, visitor] : {std::pair(toGame, atGame), {toMatch, atMatch}})
        for (Message& request : std::exchange(sent->messages, {})) {
            const Server::CallInfo& call = *Server::FindCall(visitor->service, request.ID());
            replyID = call.replyID;
            Server::Answer(*realm, visitor, call, request);
        }
    return std::ranges::find(heard->messages, replyID, &Message::ID)->Read<std::int32_t>();
}

Ref<Server::Visitor> Rival::Connect(Server::Service service)
{
    return realm->visitors.emplace_back(Ref<Server::Visitor>::Of(
        {.service = service, .channel = heard, .dismiss = [] {}, .told = Ref<BRCheckServerInfo>::Make()}));
}
