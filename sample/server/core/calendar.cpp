/*
 * Tells the server's time and works out the seasons from it. Now() is the time the transaction
 * holds, while TimeByClock reads the device's clock and adds a shared lead. Seasons are not
 * stored: SeasonAt counts whole periods since a fixed Monday, or calendar months.
 */
#include "sample/server/core/calendar.h"

#include "base/records/account/br_season_value.h"
#include "engine/core/device_clock.h"
#include "sample/server/core/transaction.h"

namespace Server {

namespace {

// A Monday, on which every first season begins.
const DateTime firstDay(2024, 1, 1);

constexpr std::int32_t DaysInWeek = 7;

// Guild wars rest before each of their seasons, which is when guilds wait or look for each other.
constexpr std::int32_t HoursBetweenGuildWars = 6;
constexpr std::int32_t MonthsInYear = 12;

struct ClockLead {
    std::int64_t seconds = 0;

    FIELDS(seconds)
};

std::int32_t DaysOf(SeasonType type)
{
    // Monthly never gets here from SeasonAt, which deals with months first.
    switch (type) {
    case SeasonType::Daily:
    case SeasonType::WorldArena: return 1; // it measures the first win of the day; the ladder goes by the week
    case SeasonType::HeartHeater: return 2 * DaysInWeek;
    default: return DaysInWeek;
    }
}

std::int32_t PeriodsPassed(std::int32_t days, DateTime time)
{
    // Times before firstDay count as period 0. With 7 days, January 17, 2024 is 16 days on, and 16
    // / 7 gives 2; PeriodStart then answers January 15.
    return std::max((time - firstDay).Days(), 0) / days;
}

} // namespace

DateTime Now()
{
    return Transaction::Current().now;
}

DateTime TimeByClock()
{
    const std::int64_t seconds = DeviceClock::Now().Ticks() / TimeSpan::TicksPerSecond + Shared<ClockLead>()->seconds;
    return DateTime(seconds * TimeSpan::TicksPerSecond);
}

void Advance(TimeSpan span)
{
    Shared<ClockLead>()->seconds += span.TotalSeconds();
    // Now() would otherwise keep the old time until the request ends.
    Transaction::Current().SetTime(TimeByClock());
}

DateTime& NotAhead(DateTime& noted)
{
    return noted = std::min(noted, Now());
}

DateTime PeriodStart(std::int32_t days, DateTime time)
{
    return firstDay.AddDays(PeriodsPassed(days, time) * days);
}

Ref<BRSeasonValue> SeasonAt(SeasonType type, DateTime time)
{
    if (type == SeasonType::Monthly) {
        const DateTime start(time.Year(), time.Month(), 1);
        // January 2024 is 1, and March 2025 is 1 * 12 + 3 = 15.
        const std::int32_t number = (time.Year() - firstDay.Year()) * MonthsInYear + time.Month();
        return Ref<BRSeasonValue>::Of({ToInt(type), number, start, start.AddMonths(1)});
    }
    const std::int32_t days = DaysOf(type);
    const DateTime start = PeriodStart(days, time);
    // Only the opening moves. The number changes at midnight, so during the rest it is already
    // that of the coming season.
    const DateTime opening = type == SeasonType::GuildWars ? start.AddHours(HoursBetweenGuildWars) : start;
    return Ref<BRSeasonValue>::Of({ToInt(type), PeriodsPassed(days, time) + 1, opening, start.AddDays(days)});
}

std::vector<Ref<BRSeasonValue>> RunningSeasons()
{
    std::vector<Ref<BRSeasonValue>> seasons;
    for (const SeasonType type : EnumValues<SeasonType>())
        seasons.push_back(SeasonAt(type, Now()));
    return seasons;
}

std::int32_t Season(SeasonType type)
{
    return SeasonAt(type, Now())->iSeasonValue;
}

} // namespace Server
