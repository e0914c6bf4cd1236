#pragma once

#include "engine/core/date_time.h"

// The device's date and time.
namespace DeviceClock {

DateTime Now(); // local
DateTime UtcNow();

// For tests: from now on the clock stands at this local time and moves only with the frames, until ResetManagers.
void Set(DateTime local, TimeSpan aheadOfUtc = {});
// Moves a clock that was set; the true one moves by itself.
void Advance(TimeSpan span);

} // namespace DeviceClock
