#pragma once

#include "net/transport/rmi_context.h"

class Message;

// What a sender hands its messages to: the client's end of a connection, or a server's.
class RmiChannel {
public:
    // In place of a request's id, where any that is under way may be meant.
    static constexpr std::int32_t AnyRequest = -1;

    virtual ~RmiChannel() = default;

    // False once nothing that is queued here can ever leave.
    virtual bool IsOpen() const { return true; }

    // Stamps id, context and length into the header and queues the message.
    virtual void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet) = 0;
};
