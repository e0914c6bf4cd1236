/*
 * Gives each test an engine started afresh, with a folder of its own, a fixed clock and a fixed
 * random seed, so that runs can be repeated. Time moves when a test steps frames, by count, by
 * seconds or until a condition holds. Warnings and errors are gathered from the log as they come,
 * and errors left over at the end fail the test.
 */
#include "support/engine_test.h"

#include "engine/core/device_clock.h"
#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/template.h"

#include <filesystem>
#include <thread>
#include <zip.h>

EngineTest::EngineTest() : folder(std::filesystem::temp_directory_path() / "aldervane-test-XXXXXX")
{
    // Replaces the X's in folder itself with a unique ending, so it must run before Launch hands
    // the path on.
    if (!mkdtemp(folder.data()))
        throw std::system_error(errno, std::generic_category(), folder);
    Log::SetSink([this](Log::Level level, std::string_view line) {
        // Lines may come from other threads, hence the lock here and in the two Take methods.
        const std::scoped_lock lock(linesLock);
        if (level != Log::Level::Info)
            (level == Log::Level::Error ? errorLines : warningLines).emplace_back(line);
    });
    Frame::ShutDown();
    Launch();
}

EngineTest::~EngineTest()
{
    // The order matters: subscriptions end while the engine still lives, and the sink stays until
    // after the shutdown so that errors logged there count too. It must then be removed, as it
    // holds this test.
    lifetime.EndAll();
    Frame::ShutDown();
    Log::SetSink(nullptr);
    Files::Delete(folder);
    for (const auto& line : TakeErrors())
        ADD_FAILURE() << "logged error: " << line;
}

void EngineTest::Launch()
{
    Files::SetDataFolder(folder);
    DeviceClock::Set(DateTime(2026, 6, 10, 12));
    Random::Seed(1);
}

void EngineTest::Relaunch()
{
    Frame::ShutDown();
    Launch();
}

void EngineTest::Frames(int count)
{
    for (int i = 0; i < count; ++i)
        Frame::Step(FrameSeconds);
}

void EngineTest::Pass(double seconds)
{
    // Counts in whole microseconds and shortens the last step: 0.05 seconds become steps of 0.02,
    // 0.02 and 0.01.
    for (auto left = ToMicros(seconds); left > 0; left -= ToMicros(FrameSeconds))
        Frame::Step(std::min(ToSeconds(left), FrameSeconds));
}

bool EngineTest::PassUntil(const std::function<bool()>& condition, double limit)
{
    // The limit is measured in real time, not in the time of the frames. A condition that holds at
    // once costs no frame.
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(limit);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end)
            return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Frames();
    }
    return true;
}

Link<SceneObject> EngineTest::Build(std::string_view json)
{
    return Template::Parse(json, "test")->Instantiate(nullptr);
}

std::string EngineTest::OpenPack(const std::string& name, const std::vector<std::pair<std::string, std::string>>& entries)
{
    const auto path = Files::DataFolder() + "/" + Replace(name, "/", "-") + ".zip";
    zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    // The archive refers to the content without copying it, and zip_close writes it out. The
    // entries must live until then, and the pack can be opened only afterwards.
    for (const auto& [entry, content] : entries)
        zip_file_add(archive, entry.c_str(), zip_source_buffer(archive, content.data(), content.size(), 0), 0);
    zip_close(archive);
    Pack::Open(name, path);
    return path;
}

std::vector<std::string> EngineTest::TakeErrors()
{
    const std::scoped_lock lock(linesLock);
    return std::exchange(errorLines, {});
}

std::vector<std::string> EngineTest::TakeWarnings()
{
    const std::scoped_lock lock(linesLock);
    return std::exchange(warningLines, {});
}
