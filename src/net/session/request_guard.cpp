/*
 * Lets one request through at a time and ties its outcome to the caller's handlers. Begin runs the
 * request and notes its session and number, Await listens for that number, and End frees the guard
 * before it tells the outcome.
 */
#include "net/session/request_guard.h"

#include "engine/ui/input/pointer.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

namespace {

ServerSession& LatestSender()
{
    ServerSession& game = BRNetGameServer::Instance();
    ServerSession& match = BRNetMatchServer::Instance();
    // On a tie, as when both are still 0, the match session is taken.
    return game.LastSent() > match.LastSent() ? game : match;
}

} // namespace

bool RequestGuard::Send(Owner* owner, const Action& request, Action answered, Action failed)
{
    if (!Begin(request))
        return false;
    const auto outcome = Ref<Subject<bool>>::Make();
    ending = outcome->Subscribe(owner, [answered, failed](bool isAnswered) {
        if (const Action& handler = isAnswered ? answered : failed)
            handler();
    });
    Await([outcome] { outcome->Publish(true); }, [outcome] { outcome->Publish(false); });
    return true;
}

void RequestGuard::Release()
{
    End([] {});
}

bool AimedGuard::TakesPress() const
{
    return !Pointer::IsStray();
}

bool RequestGuard::Begin(const Action& request)
{
    if (IsBusy() || !TakesPress())
        return false;
    // Comparing the numbers shows whether the request sent anything. If 41 was the last and the
    // request sends 42 and 43, the guard waits for 43; if it is still 41, the guard stays free.
    const RequestNumber before = LatestSender().LastSent();
    request();
    ServerSession& latest = LatestSender();
    if (latest.LastSent() == before)
        return false;
    sender = &latest;
    awaited = latest.LastSent();
    return true;
}

bool RequestGuard::IsBeingAnswered() const
{
    return sender && sender->Answering() == awaited;
}

void RequestGuard::Await(Action answered, Action failed)
{
    sender->OnRequestAnswered().Subscribe(&waits, [this, answered](RequestNumber number) {
        if (number == awaited)
            End(answered);
    });
    sender->OnRequestFailed().Subscribe(&waits, [this, failed](const FailedRequest& request) {
        if (request.number == awaited)
            End(failed);
    });
}

// A handler may send the next request or destroy the guard, so nothing of it is touched afterwards.
void RequestGuard::End(const Action& tell)
{
    // Taken out of the member first, so that a request sent from within `tell` can store its own
    // subscription without the last line ending it.
    const Subscription handlers = std::exchange(ending, {});
    sender = nullptr;
    awaited = 0;
    waits.EndAll();
    tell();
    handlers.End();
}
