#include "battle/scene/end_report.h"

#include "net/session/br_net_game_server.h"

void EndReport::Send(std::function<void()> request, bool againAfterLogin)
{
    if (std::exchange(sendPacket, true))
        return;
    if (againAfterLogin)
        logins = BRNetGameServer::Instance()
                     .OnLogin()
                     .Where([](std::int32_t error) { return error == 0; })
                     .Subscribe(nullptr, request);
    request();
}
