#pragma once

#include "net/protocol/argument_type.h"
#include "net/transport/rmi_channel.h"

#include <functional>
#include <initializer_list>

// The base of every sender. A sender has one method for each call of calls.txt, which queues the call and returns.
// It throws, and queues nothing, if a record is none or if the message grows too large.
class RmiProxy {
public:
    using LossListener = std::function<void(std::int32_t requestID)>;

    RmiProxy();
    virtual ~RmiProxy();

    // Every call passes through here.
    virtual void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message msg);

    // The connection that this sender is attached to.
    Ref<RmiChannel> m_core;

    // Hears of each call that may go unanswered and is not sent again, and of AnyRequest when the link drops. It is set
    // before attaching, and only takes note: it must not call back. Without it, a call without a connection throws.
    LossListener OnRequestLost;

    // Optional: hears of each call as it is made.
    std::function<void(std::int32_t requestID)> OnRequestSent;

protected:
    struct Argument {
        template<class T> Argument(const T& value) : type(&ArgumentType<T>()), value(&value) {}

        const Type* type;
        const void* value;
    };

    void Send(RmiContext rmiContext, std::int32_t packetID, std::initializer_list<Argument> arguments);
};
