#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A length of time in ticks of 100 ns. Parts and totals are truncated toward zero, and negative for a negative span.
class TimeSpan {
public:
    static constexpr std::int64_t TicksPerMillisecond = 10'000;
    static constexpr std::int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr std::int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr std::int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr std::int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(std::int64_t ticks) : ticks(ticks) {}
    // Rounded to whole milliseconds.
    static TimeSpan FromMilliseconds(double milliseconds);
    static TimeSpan FromSeconds(double seconds) { return FromMilliseconds(seconds * 1000); }
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromMinutes(hours * 60); }
    static TimeSpan FromDays(double days) { return FromHours(days * 24); }

    constexpr std::int64_t Ticks() const { return ticks; }
    constexpr std::int32_t Days() const { return static_cast<std::int32_t>(TotalDays()); }
    constexpr std::int32_t Hours() const { return static_cast<std::int32_t>(TotalHours() % 24); }
    constexpr std::int32_t Minutes() const { return static_cast<std::int32_t>(TotalMinutes() % 60); }
    constexpr std::int32_t Seconds() const { return static_cast<std::int32_t>(TotalSeconds() % 60); }
    constexpr std::int64_t TotalDays() const { return ticks / TicksPerDay; }
    constexpr std::int64_t TotalHours() const { return ticks / TicksPerHour; }
    constexpr std::int64_t TotalMinutes() const { return ticks / TicksPerMinute; }
    constexpr std::int64_t TotalSeconds() const { return ticks / TicksPerSecond; }
    // With the fraction.
    constexpr double ExactSeconds() const { return static_cast<double>(ticks) / TicksPerSecond; }

    constexpr auto operator<=>(const TimeSpan&) const = default;
    constexpr TimeSpan operator+(TimeSpan other) const { return TimeSpan(ticks + other.ticks); }
    constexpr TimeSpan operator-(TimeSpan other) const { return TimeSpan(ticks - other.ticks); }
    constexpr TimeSpan operator-() const { return TimeSpan(-ticks); }

private:
    std::int64_t ticks = 0;
};

// A date and time without a zone: ticks of 100 ns since the year 1. The least value, the default, means "unset".
// Arithmetic stops at the least value and at the end of the year 9999.
class DateTime {
public:
    constexpr DateTime() = default;
    explicit DateTime(std::int64_t ticks);
    // Throws for a date that doesn't exist.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static std::optional<DateTime> TryMake(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    // The date, its year first or last, and optionally the time: "2026-12-26 10:30:00", "12/26/2026", "2026-12-26T10:30:00.5".
    static std::optional<DateTime> Parse(std::string_view text);
    static constexpr DateTime Least() { return {}; }
    static DateTime Greatest();
    static int DaysInMonth(int year, int month);

    constexpr std::int64_t Ticks() const { return ticks; }
    constexpr bool IsSet() const { return ticks != 0; }
    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int DayOfYear() const; // from 1
    int DayOfWeek() const; // Sunday is 0
    TimeSpan TimeOfDay() const { return TimeSpan(ticks % TimeSpan::TicksPerDay); }
    DateTime Date() const { return *this - TimeOfDay(); }

    DateTime AddTicks(std::int64_t count) const;
    DateTime AddMilliseconds(double count) const { return *this + TimeSpan::FromMilliseconds(count); }
    DateTime AddSeconds(double count) const { return *this + TimeSpan::FromSeconds(count); }
    DateTime AddMinutes(double count) const { return *this + TimeSpan::FromMinutes(count); }
    DateTime AddHours(double count) const { return *this + TimeSpan::FromHours(count); }
    DateTime AddDays(double count) const { return *this + TimeSpan::FromDays(count); }
    // The day becomes the month's last where that is shorter.
    DateTime AddMonths(int count) const;

    // Letters of the form: yyyy yy MM M dd d HH H hh h mm m ss s, f to fffffff, tt; all else stands for itself.
    std::string ToString(std::string_view form = "yyyy-MM-dd HH:mm:ss") const;

    constexpr auto operator<=>(const DateTime&) const = default;
    DateTime operator+(TimeSpan span) const { return AddTicks(span.Ticks()); }
    DateTime operator-(TimeSpan span) const { return AddTicks(-span.Ticks()); }
    TimeSpan operator-(DateTime other) const { return TimeSpan(ticks - other.ticks); }

private:
    std::int64_t ticks = 0;
};
