#pragma once

#include "engine/core/date_time.h"

struct BREventInfo;

namespace BromExtentions {

// By the server's clock.
bool IsTimeOver(DateTime time);

// What ends at midnight doesn't reach into that day.
DateTime LastMomentBefore(DateTime end);

// What is left, in its largest whole unit: days, hours or minutes.
std::string GetTimeOverString(TimeSpan left);

} // namespace BromExtentions
