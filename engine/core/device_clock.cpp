/*
 * Tells the time from one shared state: while a local time is set there, both readings come from
 * it, and otherwise from the system clock.
 */
#include "engine/core/device_clock.h"

#include "engine/core/managed.h"

#include <chrono>
#include <ctime>

namespace DeviceClock {

namespace {

struct State {
    std::optional<DateTime> local;
    TimeSpan aheadOfUtc;
};
Managed<State> state;

TimeSpan AheadOfUtc()
{
    const auto now = std::time(nullptr);
    std::tm parts{};
    localtime_r(&now, &parts);
    return TimeSpan(parts.tm_gmtoff * TimeSpan::TicksPerSecond);
}

} // namespace

DateTime UtcNow()
{
    // A local 12:00 set as two hours ahead gives 10:00 here.
    if (state->local)
        return *state->local - state->aheadOfUtc;
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;
    // The system clock counts from 1970 but DateTime from the year 1, so the ticks are added to
    // this date.
    static const DateTime epoch(1970, 1, 1);
    return epoch.AddTicks(std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch()).count());
}

DateTime Now()
{
    return state->local ? *state->local : UtcNow() + AheadOfUtc();
}

void Set(DateTime local, TimeSpan aheadOfUtc)
{
    *state = {local, aheadOfUtc};
}

void Advance(TimeSpan span)
{
    if (state->local)
        state->local = *state->local + span;
}

} // namespace DeviceClock
