#pragma once

#include "engine/flow/owner.h"

#include <functional>

// Fetches the player's state and then the list of events, before a button opens what they may have changed.
class DayRefresh {
public:
    // Whether the day has ended that the client knows of.
    static bool IsDue();

    // `then` follows both replies, also refusals, or only the first. While one refresh is under way another is ignored.
    void Begin(bool awaitsEvents, std::function<void()> then);

private:
    Owner waits;
    bool isPending = false;
};

// For a screen whose limits go with the day: once that has ended, the player is told and led to the hub, which fetches new ones.
void LeaveWhenTheDayEnds(Owner* screen);
