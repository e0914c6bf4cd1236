/*
 * Keeps one server connection and follows each request to its outcome. Watch lets the proxy report
 * what is sent or lost to openRequests, and Attach lets it see what arrives. Pump then moves the
 * client, concludes the reply that was handled and looks for overdue ones, while OnRequestAnswered
 * and OnRequestFailed tell the result.
 */
#include "net/session/server_session.h"

#include "account/server_info.h"
#include "engine/flow/clock.h"
#include "net/protocol/rmi_proxy.h"
#include "net/protocol/rmi_stub.h"
#include "net/session/open_requests.h"
#include "net/session/reply_publisher.h"
#include "net/transport/net_client.h"

ServerSession::ServerSession() : openRequests(Ref<OpenRequests>::Make()) {}

ServerSession::~ServerSession() = default;

IsConnectedState ServerSession::GetConnectedState() const
{
    return client ? client->GetConnectedState() : IsConnectedState::SocketNone;
}

bool ServerSession::Refused(std::int32_t requestID, std::int32_t error)
{
    // The number comes from Answering, so this belongs inside the handling of the reply that it
    // judges.
    if (error != 0)
        ReplyPublisher::Publish(OnRequestFailed, {requestID, Answering(), error});
    return error != 0;
}

RequestNumber ServerSession::Answering() const
{
    return openRequests->Answering();
}

bool ServerSession::IsAskerHere() const
{
    return openRequests->IsAskerHere();
}

RequestNumber ServerSession::LastSent() const
{
    return openRequests->LastSent();
}

Stream<> ServerSession::OnLinkLost() const
{
    // Both tests are needed: the failure must concern the link and not a single request, and a
    // link that is still resuming doesn't count as gone.
    const auto isGone = [this](const FailedRequest& failed) {
        return failed.requestID == RmiChannel::AnyRequest && !IsRealConnectServer();
    };
    return OnRequestFailed().Where(isGone).AsSignal();
}

Stream<std::int32_t> ServerSession::OnLastSentFailed() const
{
    // The number is fixed when this is called, so call it right after sending. If 7 was the last
    // then, sending 8 later doesn't change what is watched. A loss without a code comes out as -1.
    const auto isIt = [asked = LastSent()](const FailedRequest& failed) { return failed.number == asked; };
    return OnRequestFailed().Where(isIt).Select([](const FailedRequest& failed) { return failed.error.value_or(-1); });
}

void ServerSession::Watch(RmiProxy& proxy)
{
    // The callbacks hold their own reference to the open requests and not to the session, so they
    // don't depend on its lifetime.
    proxy.OnRequestSent = [open = openRequests](std::int32_t requestID) { open->Add(requestID); };
    proxy.OnRequestLost = [open = openRequests](std::int32_t requestID) { open->Lose(requestID); };
}

void ServerSession::Attach(RmiProxy& proxy, RmiStub& stub)
{
    openRequests->TakeWereCutOff();
    client->AttachProxy(proxy);
    // Goes in ahead of the stub, in the order in which Deliver hands a message out, because
    // handlers ask Answering while they run.
    client->AttachStub(*openRequests);
    client->AttachStub(stub);
}

void ServerSession::Open(RmiProxy& proxy, RmiStub& stub, const std::string& host, std::int32_t hostPort)
{
    if (!client)
        client = Ref<CNetClient>::Make();
    Attach(proxy, stub);
    client->Connect({
        .hostname = host,
        .scrHostname = BMServerInfo::GetIp(host),
        .port = hostPort,
        .OnJoinServerComplete = [this](ErrorType errorType) { OnJoinServerComplete(errorType); },
        .OnLeaveServer = [this](ErrorType errorType) { OnLeaveServer(errorType); },
    });
}

std::optional<std::string> ServerSession::Pump()
{
    try {
        if (client)
            client->FrameMove();
        ConcludeReply(/*isHandled=*/true);
        WatchReplies();
        return std::nullopt;
    } catch (const std::exception& error) {
        // An exception from the steps above skips the rest of them. A reply that was being handled
        // is then reported as failed, and the text goes back to the caller.
        ConcludeReply(/*isHandled=*/false);
        return error.what();
    }
}

void ServerSession::ConcludeReply(bool isHandled)
{
    const auto answered = openRequests->TakeAnswered();
    if (answered && isHandled)
        ReplyPublisher::Publish(OnRequestAnswered, answered->number);
    else if (answered)
        ReplyPublisher::Publish(OnRequestFailed, *answered);
}

void ServerSession::WatchReplies()
{
    // Waiting time counts only while the link is up and not held back. Without a client the state
    // is SocketNone, so this returns before `client` is used.
    if (GetConnectedState() != IsConnectedState::OK || client->IsHoldingBack())
        return;
    // Computed ahead of the condition, since `||` would skip the call and lose this frame's time
    // whenever the link had been cut off.
    const bool areOverdue = openRequests->LoseOverdue(Clock::RealDeltaTime());
    // A link that resumes does not bring the replies that went with it.
    if (openRequests->TakeWereCutOff() || areOverdue)
        OnReplyOverdue();
}

void ServerSession::PublishLosses()
{
    // Pump doesn't call this, so the deriving session has to, or losses are never told.
    for (const FailedRequest& failed : openRequests->TakeLost())
        ReplyPublisher::Publish(OnRequestFailed, failed);
}

void ReplyPublisher::BeginAnswer(ServerSession& session)
{
    session.openRequests->AnswerOldest();
}

void ReplyPublisher::EndAnswer(ServerSession& session)
{
    session.ConcludeReply(/*isHandled=*/true);
}

void ReplyPublisher::Deliver(ServerSession& session, RmiStub& stub, Message& message)
{
    session.openRequests->ProcessReceivedMessage(message);
    stub.ProcessReceivedMessage(message);
    // Comes after the stub, so that OnRequestAnswered follows all that the handler published.
    EndAnswer(session);
}
