#pragma once

#include "net/protocol/rmi_stub.h"
#include "sample/server/call_server.h"
#include "sample/server/core/realm.h"

// One of the three sample servers: it keeps a Visitor for each client, and hands his requests to their handlers.
class RequestServer final : private RmiStub, public CallServer {
public:
    // Hears of each request first. If it answers a code, the request is refused with that, if its reply has one.
    using Gate = std::function<std::optional<std::int32_t>(const Server::CallInfo&)>;

    RequestServer(Server::Service service, Server::Realm& realm, const Gate& gate);

private:
    bool ProcessReceivedMessage(Message& request) override;
    void Welcome(HostID id);
    void Forget(HostID id);

    const Server::Service service;
    Server::Realm& realm;
    const Gate& gate;
    OrderedMap<HostID, Ref<Server::Visitor>> visitors;
    Owner listening;
};
