#pragma once

#include "net/session/failed_request.h"
#include "net/session/reply_stream.h"
#include "net/transport/is_connected_state.h"

class CNetClient;
class RmiProxy;

// What the sessions with the three servers have in common: a client that comes and goes, and word of failed requests.
class ServerSession {
public:
    // SocketNone while there is no client.
    IsConnectedState GetConnectedState() const;

    // True while connecting, connected or resuming.
    bool IsRealConnectServer() const { return GetConnectedState() != IsConnectedState::SocketNone; }

    // Every request that was refused or lost. A loss is told by the next pump, never from within the call that sends.
    ReplyStream<FailedRequest> OnRequestFailed;

    Ref<CNetClient> client; // none while disconnected; a request made then is lost

protected:
    ServerSession() = default;
    ~ServerSession() = default;

    void WatchForLosses(RmiProxy& proxy);
    void PublishLosses();

private:
    Ref<std::vector<std::int32_t>> lostRequests = Ref<std::vector<std::int32_t>>::Make();
};
