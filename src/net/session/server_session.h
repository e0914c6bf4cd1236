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

    // Every request that was refused or lost, or whose reply can't be handled; one that stays unanswered for 20 s on a link that
    // is up counts as lost. A loss is told by the next pump, never from within the call that sends.
    ReplyStream<FailedRequest> OnRequestFailed;

    // Every request whose reply has been handled, after all that its handler has published.
    ReplyStream<RequestNumber> OnRequestAnswered;

    // The request whose reply is being handled, and the last one that was sent; 0 if there is none.
    RequestNumber Answering() const;
    // Whether the screen still stands on which that was sent.
    bool IsAskerHere() const;
    RequestNumber LastSent() const;

    // The connection has gone for good: it neither resumes nor is being made.
    Stream<> OnLinkLost() const;
    // How the request that was sent last fails: with the code of its refusal, or -1 if it is lost.
    Stream<std::int32_t> OnLastSentFailed() const;

    Ref<CNetClient> client; // none while disconnected; a request made then is lost

protected:
    ServerSession();
    ~ServerSession();

    void Watch(RmiProxy& proxy);
    void Attach(RmiProxy& proxy, RmiStub& stub);

    // Connects the client, or a new one if there is none. The two callbacks run inside a later Pump.
    void Open(RmiProxy& proxy, RmiStub& stub, const std::string& host, std::int32_t hostPort);
    virtual void OnJoinServerComplete(ErrorType errorType) = 0;
    virtual void OnLeaveServer(ErrorType errorType) = 0;
    virtual void OnReplyOverdue() {}

    // Sends, and hands out one message. Answers what went wrong with it, if anything did.
    [[nodiscard]] std::optional<std::string> Pump();
    void PublishLosses();

private:
    friend struct ReplyPublisher;

    void ConcludeReply(bool isHandled);
    void WatchReplies();

    Ref<OpenRequests> openRequests;
};
