/*
 * Compares moments with the server's clock and puts a remaining time into words.
 */
#include "framework/extensions/times.h"

#include "base/records/events/br_event_info.h"
#include "content/texts/bm_string.h"
#include "data/player/server_time.h"

namespace BromExtentions {

namespace {

constexpr std::int32_t DaysText = 2286;
constexpr std::int32_t HoursText = 2285;
constexpr std::int32_t MinutesText = 114;

} // namespace

bool IsTimeOver(DateTime time)
{
    // The very moment itself is not over yet.
    return time < BMUserInfo::GetTime();
}

DateTime LastMomentBefore(DateTime end)
{
    // 00:00:00 becomes 23:59:59 of the day before.
    return end.AddSeconds(-1);
}

std::string GetTimeOverString(TimeSpan left)
{
    // 47 hours read as 1 day, 59 seconds as 0 minutes; a negative span is held at 0 minutes.
    if (left.TotalDays() >= 1)
        return BMString::GetString(DaysText, left.TotalDays());
    if (left.TotalHours() >= 1)
        return BMString::GetString(HoursText, left.TotalHours());
    return BMString::GetString(MinutesText, std::max<std::int64_t>(left.TotalMinutes(), 0));
}

} // namespace BromExtentions
