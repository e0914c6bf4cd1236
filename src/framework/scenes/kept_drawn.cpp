#include "framework/scenes/kept_drawn.h"

#include "net/game_server/login.h"

Stream<> OnNewRecords()
{
    return GameServer::OnLogin().Where([](std::int32_t error) { return error == 0; }).AsSignal();
}
