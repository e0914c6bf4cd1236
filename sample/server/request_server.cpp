/*
 * Links connections to request handlers: a client that joins gets a Visitor, held here by its
 * HostID and listed in the shared realm, and each message is looked up among the service's calls
 * and then refused or answered for that visitor.
 */
#include "sample/server/request_server.h"

#include "net/transport/message.h"
#include "sample/server/core/dispatch.h"

RequestServer::RequestServer(Server::Service service, Server::Realm& realm, const Gate& gate)
    : CallServer(static_cast<RmiStub&>(*this)), service(service), realm(realm), gate(gate)
{
    OnJoined.Subscribe(&listening, [this](HostID id) { Welcome(id); });
    OnLeft.Subscribe(&listening, [this](HostID id) { Forget(id); });
    OnLinkDown.Subscribe(&listening, [this](HostID id) { visitors.Get(id)->isAway = true; });
    OnLinkBack.Subscribe(&listening, [this](HostID id) {
        visitors.Get(id)->isAway = false;
        visitors.Get(id)->mayHaveMissed = true;
    });
}

bool RequestServer::ProcessReceivedMessage(Message& request)
{
    // A call that this service does not have ends here with false, before the gate hears of it.
    const Server::CallInfo* call = Server::FindCall(service, request.ID());
    if (!call)
        return false;
    const auto visitor = visitors.Get(Caller());
    // An empty gate refuses nothing. A code for a call that cannot be refused is dropped, and the
    // call is answered as usual.
    if (const auto code = gate ? gate(*call) : std::nullopt; code && call->canRefuse)
        Server::SendRefusal(*visitor, *call, *code);
    else
        Server::Answer(realm, visitor, *call, request);
    return true;
}

void RequestServer::Welcome(HostID id)
{
    const auto visitor =
        Ref<Server::Visitor>::Of({.service = service, .channel = ChannelTo(id), .dismiss = [this, id] { Dismiss(id); }});
    visitors.Set(id, visitor);
    realm.visitors.push_back(visitor);
}

void RequestServer::Forget(HostID id)
{
    // The realm's entry is found through the map's, so the map must lose its own last.
    std::erase(realm.visitors, visitors.Get(id));
    visitors.Remove(id);
}
