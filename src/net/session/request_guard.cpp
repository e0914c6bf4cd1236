#include "net/session/request_guard.h"

#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

static constexpr std::int32_t AnyRequest = RmiChannel::AnyRequest;

static std::array<const ServerSession*, 2> Sessions()
{
    return {&BRNetGameServer::Instance(), &BRNetMatchServer::Instance()};
}

void RequestGuard::Release()
{
    End([] {});
}

// A handler may begin the next request or destroy the guard, so nothing of it is touched afterwards.
void RequestGuard::End(const std::function<void()>& tell)
{
    const Subscription handlers = std::exchange(ending, {});
    isBusy = false;
    waits.EndAll();
    tell();
    handlers.End();
}

void RequestGuard::Hold(std::int32_t requestID, std::function<void()> fail)
{
    isBusy = true;
    awaitedID = requestID;
    sender = nullptr;
    for (const ServerSession* session : Sessions())
        session->OnRequestFailed().Subscribe(&waits, [this, session, fail](const FailedRequest& failed) {
            const bool mayBeOwn = failed.requestID == awaitedID || failed.requestID == AnyRequest || awaitedID == AnyRequest;
            if (mayBeOwn && (!sender || sender == session))
                End(fail);
        });
    BRNetGameServer::Instance().OnLogin().Subscribe(&waits, [this, fail] { End(fail); });
}

void RequestGuard::HoldForNextRequest(std::function<void()> fail)
{
    Hold(AnyRequest, std::move(fail));
    for (const ServerSession* session : Sessions())
        session->OnRequestSent().Where([this] { return !sender; }).Subscribe(&waits, [this, session](std::int32_t requestID) {
            sender = session;
            awaitedID = requestID;
        });
}
