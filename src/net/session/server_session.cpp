#include "net/session/server_session.h"

#include "net/protocol/rmi_proxy.h"
#include "net/session/reply_publisher.h"
#include "net/transport/net_client.h"

IsConnectedState ServerSession::GetConnectedState() const
{
    return client ? client->GetConnectedState() : IsConnectedState::SocketNone;
}

void ServerSession::WatchForLosses(RmiProxy& proxy)
{
    proxy.OnRequestLost = [lost = lostRequests](std::int32_t requestID) { lost->push_back(requestID); };
}

void ServerSession::PublishLosses()
{
    for (const std::int32_t requestID : std::exchange(*lostRequests, {}))
        ReplyPublisher::Publish(OnRequestFailed, {.requestID = requestID});
}
