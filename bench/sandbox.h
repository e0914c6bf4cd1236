#pragma once

#include "engine/core/coding/cipher.h"
#include "engine/core/files.h"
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

    void Relaunch()
    {
        Frame::ShutDown();
        Files::SetDataFolder(folder);
    }

private:
    const std::string folder = std::filesystem::temp_directory_path() / ("aldervane-bench-" + NewGuid());
};
