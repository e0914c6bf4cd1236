#pragma once

#include <functional>

namespace Server {

struct Realm;

// Does the work so many seconds after the commit, as a transaction of its own and in no account. It is for queues and rooms:
// timers live in memory only, and go by the frames' clock, not by the calendar. What fails is tried again.
void After(double seconds, std::function<void()> work);

void RunDueTimers(Realm& realm);

} // namespace Server
