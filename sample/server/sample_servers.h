#pragma once

#include "sample/server/request_server.h"

// The center, game and match server of one world. They work once in each frame, and need the client's tables loaded.
class SampleServers {
public:
    // sample/settings.json and the sample's server directory name it too. The other two servers have the next two ports.
    static constexpr std::uint16_t CenterPort = 47811;

    // An empty database gets its neighbours.
    explicit SampleServers(Server::Database& database);

    // Takes TCP connections on the loopback address, and answers the center's port. Throws std::system_error when one is taken.
    std::uint16_t Listen(std::uint16_t centerPort = CallServer::AnyPort);

    CallServer& Of(Server::Service service);

    // One transaction outside of any request, in which all that handlers use may be used. A refusal passes on.
    void Run(const std::function<void()>& work);

    void SetIsForTesters(bool on) { realm.isForTesters = on; }

    // For tests.
    void SetSkipsTutorials(bool on) { realm.skipsTutorials = on; }
    RequestServer::Gate gate;

private:
    Server::Realm realm;
    RequestServer center{Server::Service::Center, realm, gate};
    RequestServer game{Server::Service::Game, realm, gate};
    RequestServer match{Server::Service::Match, realm, gate};
    Owner running;
};
