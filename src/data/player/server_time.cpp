#include "data/player/server_time.h"

#include "data/player/player_state.h"
#include "engine/core/device_clock.h"

namespace BMUserInfo {

// Counted from UTC, so that the device's change to summer time or to another zone does not move it.
DateTime GetTime()
{
    const auto offset = State().syncTicks;
    return offset ? DeviceClock::UtcNow().AddTicks(*offset) : DeviceClock::Now();
}

std::string GetTimeToString()
{
    return GetTime().ToString("MM/dd/yyyy HH:mm:ss");
}

void SetCurrentTime(DateTime serverTime)
{
    State().syncTicks = (serverTime - DeviceClock::UtcNow()).Ticks();
}

bool IsTimeReached(DateTime time)
{
    return (time - GetTime()).TotalSeconds() < 1;
}

} // namespace BMUserInfo
