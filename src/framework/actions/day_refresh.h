#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ref.h"
#include "engine/flow/owner.h"

#include <functional>
#include <optional>

class PopupBoxBase;
struct PopupBoxArg;

// Fetches the player's state and then the list of events, before a button opens what they may have changed.
class DayRefresh {
public:
    // Whether the day has ended that the client knows of.
    static bool IsDue();

    // `then` follows both replies, also refusals, or only the first; not once a change of scene has begun. While one refresh is
    // under way another is ignored.
    void Begin(bool awaitsEvents, std::function<void()> then);

private:
    Owner waits;
    bool isPending = false;
};

// For a screen whose limits go with the day: once that has ended, the player is told and led to the hub, which fetches new ones.
void LeaveWhenTheDayEnds(Owner* screen);

// For a screen that shows tickets: they refill only when the server is asked.
void KeepTicketsFilled(Owner* screen);

// For a popup that shows events and tells when the first of them ends. Once a new day has brought the next it opens anew, with
// that argument; when none is left it closes.
void FollowEvents(PopupBoxBase* popup, const Ref<PopupBoxArg>& arg, const std::function<std::optional<DateTime>()>& end);
// The same for a popup that shows several: the end of each.
void FollowEvents(PopupBoxBase* popup, const Ref<PopupBoxArg>& arg, const std::function<std::vector<DateTime>()>& ends);
