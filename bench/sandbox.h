#pragma once

#include "engine/core/coding/cipher.h"
#include "engine/core/device_clock.h"
#include "engine/core/files.h"
#include "engine/core/random.h"
#include "engine/scene/frame.h"

#include <filesystem>

// An empty data folder.
class Sandbox {
public:
    Sandbox() { Relaunch(); }

    ~Sandbox()
    {
        Frame::ShutDown();
        Files::Delete(folder);
    }

    // Events, seasons and battles follow from the date, so that each run measures the same.
    void Relaunch()
    {
        Frame::ShutDown();
        Files::SetDataFolder(folder);
        DeviceClock::Set(DateTime(2026, 6, 10, 12));
        Random::Seed(1);
    }

private:
    const std::string folder = std::filesystem::temp_directory_path() / ("aldervane-bench-" + NewGuid());
};
