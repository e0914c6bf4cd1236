/*
 * Joins three servers to one world: they share a realm, whose due timers run once a frame, and
 * work from outside a request enters it through Run.
 */
#include "sample/server/sample_servers.h"

#include "sample/server/core/players.h"
#include "sample/server/core/timers.h"
#include "sample/server/core/transaction.h"

SampleServers::SampleServers(Server::Database& database) : realm{database, CenterPort, CenterPort + 1, CenterPort + 2}
{
    Run(Server::CreateNeighbours);
    EveryFrame().Subscribe(&running, [this] { Server::RunDueTimers(realm); });
}

std::uint16_t SampleServers::Listen(std::uint16_t centerPort)
{
    // AnyPort is passed on unchanged, so that each server finds a free port for itself. From 47811
    // the other two get 47812 and 47813.
    const auto after = [centerPort](int steps) {
        return static_cast<std::uint16_t>(centerPort == CallServer::AnyPort ? centerPort : centerPort + steps);
    };
    realm.centerPort = center.Listen(centerPort);
    realm.gamePort = game.Listen(after(1));
    realm.matchPort = match.Listen(after(2));
    return static_cast<std::uint16_t>(realm.centerPort);
}

CallServer& SampleServers::Of(Server::Service service)
{
    return service == Server::Service::Center ? center : service == Server::Service::Game ? game : match;
}

void SampleServers::Run(const std::function<void()>& work)
{
    // Commit is reached only if work returns; when it throws, the transaction ends without it.
    Server::Transaction transaction(realm);
    work();
    transaction.Commit();
}
