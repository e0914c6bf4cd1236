#pragma once

#include "net/protocol/rmi_proxy.h"
#include "net/protocol/rmi_stub.h"
#include "net/transport/message.h"

class BRNetGameServer;
class BRNetMatchServer;

// Stands in for a connection and keeps what a sender sends:
//     auto sent = SentCalls::Of(BRNetGameServer::Instance());
class SentCalls : public RmiChannel {
public:
    static Ref<SentCalls> Of(RmiProxy& proxy)
    {
        auto sent = Ref<SentCalls>::Make();
        proxy.m_core = sent;
        return sent;
    }
    static Ref<SentCalls> Of(BRNetGameServer& session);
    static Ref<SentCalls> Of(BRNetMatchServer& session);

    void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet) override
    {
        packet.Seal(packetID, rmiContext);
        messages.push_back(Message::FromFrame(packet.Frame()));
    }

    // Hands everything sent so far to the other side's receiver, and forgets it.
    void DeliverTo(RmiStub& stub)
    {
        for (Message& message : std::exchange(messages, {}))
            stub.ProcessReceivedMessage(message);
    }

    std::vector<Message> messages; // oldest first, each ready to be read
};
