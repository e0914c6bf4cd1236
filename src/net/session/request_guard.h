#pragma once

#include "engine/flow/stream.h"
#include "net/session/failed_request.h"

class ServerSession;

// Sends requests to the game or the match server, one at a time. A screen holds one as a member:
//     levelUp.Send(this, [&] { GameServer::UnitLevelUpReq(uid); }, GameServer::OnUnitLevelUpAck(), [this] { Celebrate(); });
// It is free again when its own request has been answered, refused or lost, and never because of another.
class RequestGuard {
public:
    using Action = std::function<void()>;

    // Runs `request` unless the guard is busy, and then waits for the last request that was sent in it. False if none was.
    // One of the two handlers runs once, unless the owner has ended by then; the guard is free when it runs. `answered` takes
    // what the reply's handler publishes on the stream; a reply that publishes nothing there counts as a failure, like a refusal.
    template<class T> bool Send(Owner* owner, const Action& request, const Stream<T>& reply,
                                std::type_identity_t<Handler<T>> answered, Action failed = nullptr)
    {
        if (!Begin(request))
            return false;
        const auto outcome = Ref<Subject<T>>::Make();
        ending = outcome->Subscribe(owner, std::move(answered), [failed](std::exception_ptr) { failed ? failed() : void(); });
        reply.Where([this] { return IsBeingAnswered(); }).Subscribe(&waits, [this, outcome](const T& value) {
            End([&] { outcome->Publish(value); });
        });
        Await([outcome] { outcome->Complete(); }, [outcome] { outcome->Complete(); });
        return true;
    }

    bool Send(const Action& request) { return Send(&waits, request); }

    // Where the reply's value isn't needed: `answered` runs when all others have heard the reply.
    bool Send(Owner* owner, const Action& request, Action answered = nullptr, Action failed = nullptr);

    bool IsBusy() const { return sender; }

    // Gives the request up: no handler runs. Older subscribers hear the reply before the guard does, so one that sends again
    // from there calls this first.
    void Release();

    virtual ~RequestGuard() { ending.End(); }

protected:
    virtual bool TakesPress() const { return true; }

private:
    bool Begin(const Action& request);
    bool IsBeingAnswered() const;
    void Await(Action answered, Action failed);
    void End(const Action& tell);

    Owner waits;
    Subscription ending;             // of the handlers
    ServerSession* sender = nullptr; // none while the guard is free
    RequestNumber awaited = 0;
};

// For what pays, chooses or gives something up: a finger that goes on tapping sends nothing in it.
class AimedGuard : public RequestGuard {
protected:
    bool TakesPress() const override;
};
