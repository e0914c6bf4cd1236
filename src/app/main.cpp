#include "app/game.h"
#include "base/settings.h"
#include "content/patch/downloader.h"
#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/platform/application.h"
#include "engine/platform/services/stand_in.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/sound/mixer.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/input/input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"

#include <sys/resource.h>

#include <chrono>
#include <thread>

namespace {

using SteadyClock = std::chrono::steady_clock;

// After a hitch the game goes on where it was, rather than jumping ahead.
constexpr double LongestFrame = 1.0 / 3;
constexpr auto BackgroundNap = std::chrono::milliseconds(100);

// Every open pack holds two files, and the usual limit is 1,024.
void AllowManyFiles()
{
    rlimit files{};
    if (getrlimit(RLIMIT_NOFILE, &files) == 0) {
        files.rlim_cur = files.rlim_max;
        setrlimit(RLIMIT_NOFILE, &files);
    }
}

void SetStandIns()
{
    for (const StandInSetting& setting : Settings::Current().standIns) {
        const auto service = ParseEnum<Service>(setting.service);
        const auto outcome = ParseEnum<ServiceOutcome>(setting.outcome);
        if (service && outcome)
            StandIn::For(*service).outcome = *outcome;
        else
            Log::Warning("the settings name no stand-in's outcome: {} {}", setting.service, setting.outcome);
    }
}

bool BeginsPress(const WindowEvent& event)
{
    return event.kind == WindowEvent::Kind::PointerDown || (event.kind == WindowEvent::Kind::KeyDown && event.key == Key::Escape);
}

// The popup on top. A notice that lets touches through lies in front of nothing.
std::int32_t FrontPopup()
{
    const auto popup = BMPopupBox::FrontPopup();
    const auto group = popup ? popup->Object()->Get<CanvasGroup>() : nullptr;
    const bool coversNothing = group && !group->BlocksTouches() && !popup->isBackground;
    return popup && !coversNothing ? popup->uid : -1;
}

void RunUntilQuit()
{
    auto last = SteadyClock::now();
    bool isSceneNew = false;
    std::int32_t front = -1;
    Owner watching;
    Scene::OnSceneLoaded().Subscribe(&watching, [&isSceneNew] { isSceneNew = true; });
    while (!Application::IsQuitting()) {
        // Whoever pressed while the last frame was being made saw what lay in front before, and meant that.
        const std::int32_t before = std::exchange(front, FrontPopup());
        const bool hasChanged = std::exchange(isSceneNew, false) || front != before;
        for (auto& event : Window::Poll()) {
            Application::Handle(event);
            if (!hasChanged || !BeginsPress(event))
                Input::Feed(std::move(event));
        }
        const auto now = SteadyClock::now();
        const std::chrono::duration<double> passed = now - std::exchange(last, now);
        // What the player waits for goes on coming while he looks elsewhere.
        if (Application::IsPaused() && !Application::IsQuitting() && !BMDownloader::IsAnyNeeded()) {
            std::this_thread::sleep_for(BackgroundNap);
            continue;
        }
        Frame::Step(std::min(passed.count(), LongestFrame));
        Window::Present();
        Window::WaitForNextFrame();
    }
}

} // namespace

int main()
{
    if (Settings::Current().bromserverInfo.isReal && !std::getenv("ALDERVANE_VERBOSE"))
        Log::ShowFrom(Log::Level::Warning);
    AllowManyFiles();

    if (!Files::LockDataFolder()) {
        Log::Error("The game is already running on the data folder {}", Files::DataFolder());
        return 1;
    }

    for (bool again = true; again;) {
        if (!Window::Open({.title = "Aldervane"}))
            return 1;
        Mixer::Open();
        SetStandIns();
        Game::Install();
        Game::Launch();
        RunUntilQuit();
        again = Application::IsRestarting();
        Application::ShutDown();
        Window::Close();
    }
}
