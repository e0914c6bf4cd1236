#pragma once

#include "net/session/failed_request.h"
#include "net/session/reply_stream.h"
#include "net/transport/error_type.h"
#include "net/transport/is_connected_state.h"

class CNetClient;
class OpenRequests;
class RmiProxy;
class RmiStub;

// What the sessions with the three servers have in common: a client that comes and goes, and word of failed requests.
class ServerSession {
public:
    // SocketNone while there is no client.
    IsConnectedState GetConnectedState() const;

    // True while connecting, connected or resuming.
    bool IsRealConnectServer() const { return GetConnectedState() != IsConnectedState::SocketNone; }

    // For handlers: whether a reply's code is a refusal, which it publishes.
    bool Refused(std::int32_t requestID, std::int32_t error);

    // Every request that was refused or lost; one that stays unanswered for 20 s on a link that is up counts as lost.
    // A loss is told by the next pump, never from within the call that sends.
    ReplyStream<FailedRequest> OnRequestFailed;

    // The Rmi_ id of every request, from within the call that sends it.
    ReplyStream<std::int32_t> OnRequestSent;

    Ref<CNetClient> client; // none while disconnected; a request made then is lost

protected:
    ServerSession();
    ~ServerSession();

    void Watch(RmiProxy& proxy);

    // Connects the client, or a new one if there is none. The two callbacks run inside a later Pump.
    void Open(RmiProxy& proxy, RmiStub& stub, const std::string& host, std::int32_t hostPort);
    virtual void OnJoinServerComplete(ErrorType errorType) = 0;
    virtual void OnLeaveServer(ErrorType errorType) = 0;
    virtual void OnReplyOverdue() {}

    // Sends, and hands out one message. Answers what went wrong with it, if anything did.
    [[nodiscard]] std::optional<std::string> Pump();
    void PublishLosses();

private:
    void WatchReplies();

    Ref<OpenRequests> openRequests;
    Ref<std::vector<std::int32_t>> lostRequests = Ref<std::vector<std::int32_t>>::Make();
};
