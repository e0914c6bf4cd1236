#pragma once

#include "net/session/br_net_game_server.h"

// Draws what a screen shows of the player's state: now, whenever one of the streams tells of a change, and after every new login,
// which replaces all records.
//     KeepDrawn(this, [this] { ShowPrice(); }, session.OnCommanderLvUp(), session.OnCommanderTierUp());
template<class... T> void KeepDrawn(Owner* screen, std::function<void()> draw, const Stream<T>&... changes)
{
    Stream<> due = BRNetGameServer::Instance().OnLogin().Where([](std::int32_t error) { return error == 0; }).AsSignal();
    ((due = due.Merge(changes.AsSignal())), ...);
    due.StartWith().Subscribe(screen, std::move(draw));
}
