#pragma once

#include "engine/flow/stream.h"

// Tells the server of a battle's end: once, and again after each login for as long as no reply has come.
// A link that breaks meanwhile brings about such a login, even if it could resume: the reply may have gone with it.
class EndReport {
public:
    // Only the first call counts.
    void Send(std::function<void()> request, bool againAfterLogin);
    // The reply has come.
    void Answered() { waits.EndAll(); }
    bool IsSent() const { return sendPacket; }

private:
    bool sendPacket = false;
    Owner waits;
};
