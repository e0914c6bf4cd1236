#pragma once

#include "engine/core/date_time.h"

namespace BMUserInfo {

// The server's time. Every time that a server gives is compared with this one.
DateTime GetTime();
// As "12/31/2026 23:59:59".
std::string GetTimeToString();
void SetCurrentTime(DateTime serverTime);

// Whether less than a second is left until that time.
bool IsTimeReached(DateTime time);

} // namespace BMUserInfo
