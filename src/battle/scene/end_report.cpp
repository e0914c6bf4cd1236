/*
 * Sends the request at once and, if wanted, first subscribes it to successful logins. A failed
 * request with the ID AnyRequest brings about a new login, which repeats the report until Answered
 * ends both subscriptions.
 */
#include "battle/scene/end_report.h"

#include "net/game_server/login.h"
#include "net/session/br_net_game_server.h"

void EndReport::Send(std::function<void()> request, bool againAfterLogin)
{
    if (std::exchange(sendPacket, true))
        return;
    if (againAfterLogin) {
        BRNetGameServer& session = BRNetGameServer::Instance();
        GameServer::OnLogin().Where([](std::int32_t error) { return error == 0; }).Subscribe(&waits, request);
        session.OnRequestFailed().Subscribe(&waits, [&session](const FailedRequest& failed) {
            if (failed.requestID == RmiChannel::AnyRequest)
                session.LogInAnew();
        });
    }
    request();
}
