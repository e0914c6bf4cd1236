#pragma once

#include "engine/flow/stream.h"
#include "net/transport/rmi_channel.h"

class ServerSession;

// Keeps a screen from sending a request to the game or match server twice. A screen holds one as a member:
//     if (levelUp.Await(this, session.OnUnitLevelUpAck(), [this] { Celebrate(); }))
//         session.proxy.UnitLevelUpReq(RmiContext::Reliable, hero->UID);
// The reply releases it, and so does a refusal, a lost request, the loss of its connection or a new login.
class RequestGuard {
public:
    // False while the last request is open. Otherwise it stands for the next request that is sent, and runs one of the two
    // handlers once, unless the owner has ended by then. A refusal is a failure, also where the stream carries its code.
    // The guard is free again when they run.
    template<class T> [[nodiscard]] bool Await(Owner* owner, const Stream<T>& reply, std::type_identity_t<Handler<T>> answered,
                                               std::function<void()> failed = nullptr)
    {
        if (isBusy)
            return false;
        const auto outcome = Ref<Subject<T>>::Make();
        ending = outcome->Subscribe(owner, std::move(answered), [failed](std::exception_ptr) { failed ? failed() : void(); });
        reply.Subscribe(&waits, [this, outcome](const T& value) { End([&] { outcome->Publish(value); }); });
        HoldForNextRequest([outcome] { outcome->Complete(); });
        return true;
    }

    // Only guards. With the request's Rmi_ id, the failures of other requests leave it busy.
    template<class T> [[nodiscard]] bool Begin(const Stream<T>& reply, std::int32_t requestID = RmiChannel::AnyRequest)
    {
        if (isBusy)
            return false;
        reply.Subscribe(&waits, [this] { Release(); });
        Hold(requestID, [] {});
        return true;
    }

    bool IsBusy() const { return isBusy; }

    // Gives the request up: no handler runs. Older subscribers hear the reply before the guard does, so one that sends again
    // from there calls this first.
    void Release();

    ~RequestGuard() { ending.End(); }

private:
    void Hold(std::int32_t requestID, std::function<void()> fail);
    void HoldForNextRequest(std::function<void()> fail);
    void End(const std::function<void()>& tell);

    Owner waits;
    Subscription ending; // of the handlers
    std::int32_t awaitedID = RmiChannel::AnyRequest;
    const ServerSession* sender = nullptr; // none while either may be
    bool isBusy = false;
};
