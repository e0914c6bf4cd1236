/*
 * Keeps a date as ticks since the first day of year 1 and turns it into calendar fields and text
 * and back. Fields become ticks in TryMake, on which the throwing constructor, Parse and AddMonths
 * rest. The constructor from ticks clamps, so a date stays between the first tick and the last of
 * year 9999, and adding too much stops at an end instead of wrapping round.
 */
#include "engine/core/date_time.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <fmt/core.h>
#include <stdexcept>

namespace {

namespace chrono = std::chrono;

constexpr int LastYear = 9999;
constexpr std::size_t FractionDigits = 7;
constexpr chrono::sys_days FirstDay = chrono::year(1) / 1 / 1;
// One tick before year 10000 begins.
constexpr std::int64_t MostTicks =
    (chrono::sys_days(chrono::year(LastYear + 1) / 1 / 1) - FirstDay).count() * TimeSpan::TicksPerDay - 1;

chrono::year_month_day CalendarDay(std::int64_t ticks)
{
    // Ticks of a date are not negative, so the division rounds down to the start of the day.
    return FirstDay + chrono::days(ticks / TimeSpan::TicksPerDay);
}

// What a run of `count` equal letters of a form stands for.
std::string PrintRun(const DateTime& date, char letter, std::size_t count)
{
    // The count is a least width: July is "7" for M and "07" for MM.
    const auto padded = [count](int number) { return fmt::format("{:0{}}", number, count); };
    switch (letter) {
    case 'y': return padded(count <= 2 ? date.Year() % 100 : date.Year());
    case 'M': return padded(date.Month());
    case 'd': return padded(date.Day());
    case 'H': return padded(date.Hour());
    // Hours 0 and 12 both print as 12, and 13 as 1.
    case 'h': return padded((date.Hour() + 11) % 12 + 1);
    case 'm': return padded(date.Minute());
    case 's': return padded(date.Second());
    // Leading zeros come first and the cut after: 500000 ticks print as "0500000", of which "fff"
    // keeps "050". Nothing is rounded.
    case 'f': return fmt::format("{:0{}}", date.Ticks() % TimeSpan::TicksPerSecond, FractionDigits).substr(0, count);
    case 't': return date.Hour() < 12 ? "AM" : "PM";
    // Separators come through here unchanged.
    default: return std::string(count, letter);
    }
}

} // namespace

TimeSpan TimeSpan::FromMilliseconds(double milliseconds)
{
    constexpr auto most = MostTicks / TicksPerMillisecond + 1;
    // Clamped before the multiplication, so that the product can't overflow.
    return TimeSpan(std::clamp(Truncate64(std::round(milliseconds)), -most, most) * TicksPerMillisecond);
}

DateTime::DateTime(std::int64_t ticks) : ticks(std::clamp<std::int64_t>(ticks, 0, MostTicks)) {}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second)
{
    const auto date = TryMake(year, month, day, hour, minute, second);
    if (!date)
        throw std::out_of_range(fmt::format("{}-{}-{} {}:{}:{} is no date", year, month, day, hour, minute, second));
    *this = *date;
}

std::optional<DateTime> DateTime::TryMake(int year, int month, int day, int hour, int minute, int second)
{
    const auto within = [](int value, int least, int most) { return value >= least && value <= most; };
    // The order matters: DaysInMonth is asked only once the year and the month are known to be in
    // range.
    if (!within(year, 1, LastYear) || !within(month, 1, 12) || !within(day, 1, DaysInMonth(year, month)) ||
        !within(hour, 0, 23) || !within(minute, 0, 59) || !within(second, 0, 59))
        return std::nullopt;
    const std::int64_t days = (chrono::sys_days(chrono::year(year) / month / day) - FirstDay).count();
    // One day, 2 hours, 3 minutes and 4 seconds make 93784 seconds before they become ticks.
    return DateTime((((days * 24 + hour) * 60 + minute) * 60 + second) * TimeSpan::TicksPerSecond);
}

std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    // The characters that may end each part, from the first of the date to the seconds. What
    // follows the sixth part is the fraction.
    constexpr std::array<std::string_view, 6> separatorsAfter = {"-/.", "-/.", " T", ":", ":", "."};
    std::array<int, 6> parts{};
    std::size_t count = 0;
    text = Trim(text);
    // A text may end early: a date alone leaves the time at midnight.
    while (!text.empty() && count < parts.size()) {
        const auto digits = text.substr(0, text.find_first_of(separatorsAfter[count]));
        const auto number = ParseInt(digits);
        if (!number)
            return std::nullopt;
        parts[count++] = *number;
        text.remove_prefix(std::min(text.size(), digits.size() + 1));
    }
    // Live tables also write the year last: "12/28/2026 10:30:00".
    if (parts[2] >= 1000)
        std::rotate(parts.begin(), parts.begin() + 2, parts.begin() + 3);
    // Filled up with zeros to seven digits, so "5" means 5000000 ticks and no fraction means 0.
    // Further digits are dropped.
    const auto fraction = ParseInt((std::string(text) + std::string(FractionDigits, '0')).substr(0, FractionDigits));
    const auto date = TryMake(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]);
    return date && fraction ? std::optional(date->AddTicks(*fraction)) : std::nullopt;
}

DateTime DateTime::Greatest()
{
    return DateTime(MostTicks);
}

int DateTime::DaysInMonth(int year, int month)
{
    return static_cast<int>(unsigned((chrono::year(year) / month / chrono::last).day()));
}

int DateTime::Year() const
{
    return int(CalendarDay(ticks).year());
}
int DateTime::Month() const
{
    return static_cast<int>(unsigned(CalendarDay(ticks).month()));
}
int DateTime::Day() const
{
    return static_cast<int>(unsigned(CalendarDay(ticks).day()));
}
int DateTime::DayOfYear() const
{
    // The first of January is day 1, not 0.
    return (*this - DateTime(Year(), 1, 1)).Days() + 1;
}
int DateTime::DayOfWeek() const
{
    // Sunday is 0 and Saturday 6.
    return static_cast<int>(chrono::weekday(chrono::sys_days(CalendarDay(ticks))).c_encoding());
}

DateTime DateTime::AddTicks(std::int64_t count) const
{
    // The sum stops at the 64-bit limits before the constructor clamps it to the calendar.
    return DateTime(SaturatingAdd(ticks, count));
}

DateTime DateTime::AddMonths(int count) const
{
    // Months are counted from a year 0, so 12 is the first month allowed. January 2026 is 24312;
    // one more gives 24313, which splits into 2026 and month 2.
    const auto months = std::int64_t(Year()) * 12 + Month() - 1 + count;
    if (months < 12 || months / 12 > LastYear)
        return count < 0 ? Least() : Greatest();
    const auto year = static_cast<int>(months / 12);
    const auto month = static_cast<int>(months % 12) + 1;
    // The day is cut to the length of the new month: a month after 31 January is 28 February, or
    // 29 in a leap year.
    return DateTime(year, month, std::min(Day(), DaysInMonth(year, month))) + TimeOfDay();
}

std::string DateTime::ToString(std::string_view form) const
{
    std::string text;
    while (!form.empty()) {
        // Takes one run of equal characters at a time: "yyyy-MM" goes as "yyyy", "-" and "MM".
        const auto count = std::min(form.size(), form.find_first_not_of(form[0]));
        text += PrintRun(*this, form[0], count);
        form.remove_prefix(count);
    }
    return text;
}
