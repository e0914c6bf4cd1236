#pragma once

#include "sample/server/core/database.h"
#include "sample/server/core/players.h"
#include "sample/server/core/refusal.h"
#include "sample/server/sample_servers.h"

class MemoryNetwork;

// The sample servers inside the client's process, for the viewer and the tests: a fresh world in memory, and no socket, thread or
// waiting. The sessions reach them, and downloads come straight from the content's folder. They need the world's tables.
class LocalServers {
public:
    // The world with its neighbours is made once in a process, and copied.
    LocalServers();
    ~LocalServers();

    // Stop ends them as a kill would. Start brings them back with their world, also after the engine was shut down.
    void Start();
    void Stop();

    // Also takes TCP connections, for clients in other processes, and answers the center's port. This one's can't sign in then.
    std::uint16_t Listen() { return servers.value().Listen(); }
    CallServer& Of(Server::Service service) { return servers.value().Of(service); }

    // Takes the device's guest through the real sessions, up to the first refresh; his account of that kind is made if he has
    // none. No time passes. Throws if it fails.
    void SignIn(Server::PlayerKind kind);
    // Accounts that are made from now on begin with the tutorials. Otherwise they have skipped them.
    void PlayTutorials();

    // Steps frames, in which no time passes, until nothing is under way or waits to be handed out.
    void AwaitReplies();

    // Breaks all links, and loses what is under way. Clients resume by themselves.
    void CutLinks();
    void SetReachable(bool isReachable);
    // For so long the servers work as ever, but nothing that they send arrives.
    void DelayReplies(double seconds);

    void SetDiskIsFull(bool isFull) { database.SetDiskIsFull(isFull); }

    // One transaction, in which all that handlers use may be used. A refusal passes on.
    void Run(const std::function<void()>& work);

    // A line for each field in which the client's store differs from his account, as "path: the client's, the server's".
    std::vector<std::string> StoreDifferences();

    RequestServer::Gate gate;

private:
    struct Networks;

    void Deliver();

    Server::Database database;
    std::shared_ptr<Networks> networks;
    std::optional<SampleServers> servers;
    bool skipsTutorials = true;
    Micros repliesResumeAt = 0;
    std::int64_t busyUntilFrame = 0;
    Owner running;
};

// The same sign-in for a client whose servers listen on that port. Its frames must leave them the time to answer.
void SignInOverSockets(std::uint16_t centerPort, Server::PlayerKind kind);
