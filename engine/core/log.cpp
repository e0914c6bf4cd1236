#include "engine/core/log.h"

#include "engine/core/managed.h"
#include "engine/core/text.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <unordered_set>

namespace {

constexpr const char* LevelNames[] = {"info", "warning", "error"};

std::recursive_mutex sinkLock;
Log::Sink currentSink;
std::atomic<Log::Level> leastShown = Log::Level::Info;
std::atomic<int> errorCount = 0;
Managed<std::unordered_set<std::string>> warned;

} // namespace

void Log::Write(Level level, std::string_view line)
{
    errorCount += level == Level::Error;
    const std::scoped_lock lock(sinkLock);
    if (currentSink)
        currentSink(level, line);
    else if (level >= leastShown)
        std::fputs(fmt::format("{}: {}\n", LevelNames[ToInt(level)], line).c_str(), stderr);
}

Log::Sink Log::SetSink(Sink sink)
{
    const std::scoped_lock lock(sinkLock);
    return std::exchange(currentSink, std::move(sink));
}

void Log::ShowFrom(Level least)
{
    leastShown = least;
}

int Log::ErrorCount()
{
    return errorCount;
}

void Log::WarningOnce(std::string line)
{
    if (const auto [kept, isNew] = warned->insert(std::move(line)); isNew)
        Write(Level::Warning, *kept);
}

std::string PlaceText(const std::source_location& place)
{
    const auto signature = Replace(place.function_name(), "(anonymous namespace)::", "");
    const auto declared = std::string_view(signature).substr(0, signature.find('('));
    const std::string_view file = place.file_name();
    return fmt::format("{} ({}:{})", declared.substr(declared.rfind(' ') + 1), file.substr(file.rfind('/') + 1), place.line());
}

std::string ErrorText(std::exception_ptr error)
{
    try {
        std::rethrow_exception(std::move(error));
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "an unknown error";
    }
}

void LogError(std::string_view place)
{
    Log::Error("in {}: {}", place, ErrorText(std::current_exception()));
}
