#pragma once

#include "net/protocol/rmi_handler.h"

// The base of every receiver. A receiver has one RmiHandler for each call of calls.txt, named like the call.
class RmiStub {
public:
    virtual ~RmiStub() = default;

    // Reads a message of this protocol and calls its handler. False, with nothing read, for any other message.
    virtual bool ProcessReceivedMessage(Message& msg) = 0;
};
