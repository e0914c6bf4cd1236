#include "app/game.h"
#include "engine/platform/application.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "engine/sound/mixer.h"
#include "engine/ui/input/input.h"

#include <chrono>
#include <thread>

namespace {

using SteadyClock = std::chrono::steady_clock;

// After a hitch the game goes on where it was, rather than jumping ahead.
constexpr double longestFrame = 1.0 / 3;
constexpr auto backgroundNap = std::chrono::milliseconds(100);

void RunUntilQuit()
{
    auto last = SteadyClock::now();
    while (!Application::IsQuitting()) {
        for (auto& event : Window::Poll()) {
            Application::Handle(event);
            Input::Feed(std::move(event));
        }
        const auto now = SteadyClock::now();
        const std::chrono::duration<double> passed = now - std::exchange(last, now);
        if (Application::IsPaused() && !Application::IsQuitting()) {
            std::this_thread::sleep_for(backgroundNap);
            continue;
        }
        Frame::Step(std::min(passed.count(), longestFrame));
        Window::Present();
        Window::WaitForNextFrame();
    }
}

} // namespace

int main()
{
    for (bool again = true; again;) {
        if (!Window::Open({.title = "Aldervane"}))
            return 1;
        Mixer::Open();
        Game::Install();
        Game::Launch();
        RunUntilQuit();
        again = Application::IsRestarting();
        Frame::ShutDown();
        Window::Close();
    }
}
