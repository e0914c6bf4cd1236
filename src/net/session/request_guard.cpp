#include "net/session/request_guard.h"

#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

void RequestGuard::Release()
{
    isBusy = false;
    waits.EndAll();
}

void RequestGuard::Hold(std::int32_t requestID)
{
    isBusy = true;
    const auto onFailure = [this, requestID](const FailedRequest& failed) {
        if (failed.requestID == requestID || failed.requestID == RmiChannel::AnyRequest || requestID == RmiChannel::AnyRequest)
            Release();
    };
    BRNetGameServer::Instance().OnRequestFailed().Subscribe(&waits, onFailure);
    BRNetMatchServer::Instance().OnRequestFailed().Subscribe(&waits, onFailure);
    BRNetGameServer::Instance().OnLogin().Subscribe(&waits, [this] { Release(); });
}
