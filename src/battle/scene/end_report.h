#pragma once

#include "engine/flow/stream.h"

// Tells the server of a battle's end: once, and again after each login for as long as no reply has come.
class EndReport {
public:
    // Only the first call counts.
    void Send(std::function<void()> request, bool againAfterLogin);
    // The reply has come.
    void Answered() { logins.End(); }
    bool IsSent() const { return sendPacket; }

private:
    bool sendPacket = false;
    Slot logins;
};
