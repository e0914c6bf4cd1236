#pragma once

#include "engine/flow/stream.h"

// Each new login that has succeeded.
Stream<> OnNewRecords();
// A login doesn't tell of the day: the refresh that follows it does.
Stream<> OnNewDay();

// Draws what a screen shows of the player's state: now, whenever one of the streams tells of a change, after every new login,
// which replaces all records, and on every new day, which renews all limits.
//     KeepDrawn(this, [this] { ShowPrice(); }, GameServer::OnCommanderLvUp(), GameServer::OnCommanderTierUp());
template<class... T> void KeepDrawn(Owner* screen, std::function<void()> draw, const Stream<T>&... changes)
{
    Stream<> due = OnNewRecords().Merge(OnNewDay());
    ((due = due.Merge(changes.AsSignal())), ...);
    due.StartWith().Subscribe(screen, std::move(draw));
}
