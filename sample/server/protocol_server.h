#pragma once

#include "sample/server/call_server.h"

// A server of one protocol, which knows no rules: its owner scripts the replies.
//     ProtocolServer<GameServerC2S::Stub, GameServerS2C::Proxy> server;
//     server.stub.PostSendReq = [&](auto&&...) {
//         server.Reply().PostSendAck(0);
//         return true;
//     };
// Clients reach it by the port that Listen answers, or in tests through a MemoryNetwork.
template<class Stub, class Proxy> class ProtocolServer : public CallServer {
public:
    ProtocolServer() : CallServer(stub) {}

    // A sender to one client.
    Proxy To(HostID id) const
    {
        Proxy proxy;
        proxy.m_core = ChannelTo(id);
        return proxy;
    }

    Proxy Reply() const { return To(Caller()); }

    Stub stub;
};
