#pragma once

#include "engine/scene/frame.h"
#include "engine/scene/scene.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <mutex>

// The base of tests that run on the engine: fresh managers, an empty data folder of their own, and a device clock that
// stands at noon on Wednesday, 10 June 2026 (UTC) and moves with the frames. An error line that the test doesn't take
// fails it.
class EngineTest : public testing::Test {
protected:
    static constexpr double FrameSeconds = 0.02;

    EngineTest();
    ~EngineTest() override;

    static void Frames(int count = 1);
    static void Pass(double seconds);
    // Steps frames until the condition holds, giving other threads real time. False after the limit of real seconds.
    [[nodiscard]] static bool PassUntil(const std::function<bool()>& condition, double limit = 20);

    // Makes objects from the text of a template, at the top of the scene.
    static Link<SceneObject> Build(std::string_view json);
    // Writes a pack into the data folder, opens it, and answers its path.
    static std::string OpenPack(const std::string& name, const std::vector<std::pair<std::string, std::string>>& entries);
    // Shuts the engine down and starts it anew on the same data folder, as a new launch does.
    void Relaunch();

    // The lines logged since they were last taken.
    std::vector<std::string> TakeErrors();
    std::vector<std::string> TakeWarnings();

    Owner lifetime; // for the test's own subscriptions

private:
    void Launch();

    std::string folder;
    std::mutex linesLock;
    std::vector<std::string> errorLines;
    std::vector<std::string> warningLines;
};
