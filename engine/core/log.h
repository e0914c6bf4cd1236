#pragma once

#include "engine/core/enum.h"

#include <exception>
#include <fmt/format.h>
#include <functional>
#include <source_location>
#include <string_view>

// One line for each thing that a developer must know; never a secret, a token or an account's id. Any thread may write.
namespace Log {

enum class Level { Info, Warning, Error };
using Sink = std::function<void(Level level, std::string_view line)>;

void Write(Level level, std::string_view line);
// Takes the place of the standard error stream; none brings that back. Answers the sink that was there.
Sink SetSink(Sink sink);
// Lines below this level stay off the standard error stream; at first none does.
void ShowFrom(Level least);
int ErrorCount();

template<class... A> void Info(fmt::format_string<A...> format, A&&... arguments)
{
    Write(Level::Info, fmt::format(format, std::forward<A>(arguments)...));
}
template<class... A> void Warning(fmt::format_string<A...> format, A&&... arguments)
{
    Write(Level::Warning, fmt::format(format, std::forward<A>(arguments)...));
}
template<class... A> void Error(fmt::format_string<A...> format, A&&... arguments)
{
    Write(Level::Error, fmt::format(format, std::forward<A>(arguments)...));
}
// A warning that is written only the first time. Main thread only.
void WarningOnce(std::string line);

} // namespace Log

// Enumerations print their names.
template<NamedEnum E> struct fmt::formatter<E> : fmt::formatter<std::string_view> {
    auto format(E value, fmt::format_context& context) const
    {
        return formatter<std::string_view>::format(EnumName(value), context);
    }
};

// One warning for each table and id.
template<class Id> void LogMissingRow(std::string_view table, const Id& id)
{
    Log::WarningOnce(fmt::format("table {} has no row {}", table, id));
}

// As "Shop::Start (shop.cpp:12)".
std::string PlaceText(const std::source_location& place);
std::string ErrorText(std::exception_ptr error);
// Logs the error that is being handled.
void LogError(std::string_view place);

// Runs game code: an error is logged with its place, and the caller goes on. False after an error.
template<class F> bool Guard(std::string_view place, F&& action)
{
    try {
        action();
        return true;
    } catch (...) {
        LogError(place);
        return false;
    }
}
