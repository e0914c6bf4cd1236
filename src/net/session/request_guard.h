#pragma once

#include "engine/flow/stream.h"
#include "net/transport/rmi_channel.h"

// Keeps a screen from sending a request to the game or match server twice. A screen holds one as a member:
//     if (levelUp.Begin(session.OnUnitLevelUpAck()))
//         session.proxy.UnitLevelUpReq(RmiContext::Reliable, hero->UID);
// The reply releases it, and so does a refusal, a lost request, the loss of either connection or a new login.
class RequestGuard {
public:
    // False while the last request is open. With the request's Rmi_ id, the failures of other requests leave it busy.
    template<class T> [[nodiscard]] bool Begin(const Stream<T>& reply, std::int32_t requestID = RmiChannel::AnyRequest)
    {
        if (isBusy)
            return false;
        reply.Subscribe(&waits, [this] { Release(); });
        Hold(requestID);
        return true;
    }

    bool IsBusy() const { return isBusy; }

    // Older subscribers hear the reply before the guard does: one that sends again from there calls this first.
    void Release();

private:
    void Hold(std::int32_t requestID);

    Owner waits;
    bool isBusy = false;
};
