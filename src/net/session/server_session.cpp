#include "net/session/server_session.h"

#include "account/server_info.h"
#include "engine/flow/clock.h"
#include "net/protocol/rmi_proxy.h"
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
    if (error != 0)
        ReplyPublisher::Publish(OnRequestFailed, {requestID, error});
    return error != 0;
}

void ServerSession::Watch(RmiProxy& proxy)
{
    proxy.OnRequestSent = [this](std::int32_t requestID) {
        openRequests->Add(requestID);
        ReplyPublisher::Publish(OnRequestSent, requestID);
    };
    proxy.OnRequestLost = [open = openRequests, lost = lostRequests](std::int32_t requestID) {
        open->Forget(requestID);
        lost->push_back(requestID);
    };
}

void ServerSession::Open(RmiProxy& proxy, RmiStub& stub, const std::string& host, std::int32_t hostPort)
{
    if (!client)
        client = Ref<CNetClient>::Make();
    openRequests->TakeWereCutOff();
    client->AttachProxy(proxy);
    client->AttachStub(*openRequests);
    client->AttachStub(stub);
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
        WatchReplies();
        return std::nullopt;
    } catch (const std::exception& error) {
        return error.what();
    }
}

void ServerSession::WatchReplies()
{
    if (GetConnectedState() != IsConnectedState::OK || client->IsHoldingBack())
        return;
    const auto overdue = openRequests->TakeOverdue(Clock::RealDeltaTime());
    for (const std::int32_t requestID : overdue) {
        Log::Warning("request {} is lost: no reply has come", requestID);
        lostRequests->push_back(requestID);
    }
    // A link that resumes does not bring the replies that went with it.
    if (openRequests->TakeWereCutOff() || !overdue.empty())
        OnReplyOverdue();
}

void ServerSession::PublishLosses()
{
    for (const std::int32_t requestID : std::exchange(*lostRequests, {}))
        ReplyPublisher::Publish(OnRequestFailed, {.requestID = requestID});
}
