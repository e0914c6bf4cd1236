/*
 * Reports facts about the device and keeps the flags of the program's run in one shared state.
 * Handle turns window events into changes of that state, and a new pause flag travels through
 * SetPaused to the screen saver, the lifecycle hooks and the OnPause stream, in that order. Quit
 * and Restart merely raise flags to be read through IsQuitting and IsRestarting; ShutDown does the
 * ending.
 */
#include "engine/platform/application.h"

#include "engine/core/coding/cipher.h"
#include "engine/core/managed.h"
#include "engine/core/preferences.h"
#include "engine/core/text.h"
#include "engine/flow/load.h"
#include "engine/scene/frame.h"
#include "engine/scene/lifecycle.h"

#include <SDL.h>
#include <sys/utsname.h>

namespace Application {

namespace {

constexpr std::string_view DeviceIdKey = "DEVICE_ID";

struct State {
    bool isPaused = false;
    bool isQuitting = false;
    bool isRestarting = false;
    bool keepsScreenAwake = false;
    Subject<bool> pause;
    Subject<> lowMemory;
};
Managed<State> state;

utsname Names()
{
    // Zeroed, so that the fields read as empty strings if uname fails.
    utsname names{};
    uname(&names);
    return names;
}

void SetPaused(bool paused)
{
    // A repeated event stops here, so hooks and subscribers hear of real changes alone. When they
    // run, IsPaused already gives the new value.
    if (std::exchange(state->isPaused, paused) == paused)
        return;
    // Applied again because its result depends on isPaused; the stored wish outlasts the pause.
    KeepScreenAwake(state->keepsScreenAwake);
    Lifecycle::TellPaused(paused);
    state->pause.Publish(paused);
}

} // namespace

std::string DeviceId()
{
    auto id = Preferences::Get(DeviceIdKey);
    if (id.empty()) {
        id = NewGuid();
        Preferences::Set(DeviceIdKey, id);
    }
    return id;
}

std::string DeviceModel()
{
    return std::string("Desktop ") + Names().machine;
}

std::string SystemName()
{
    return std::string(Names().sysname) + " " + Names().release;
}

std::string LanguageCode()
{
    // SDL gives the list as one block that ends with an entry without a language. One SDL_free
    // therefore releases it, and a null language in front means an empty list.
    const std::unique_ptr<SDL_Locale, void (*)(void*)> preferred(SDL_GetPreferredLocales(), SDL_free);
    if (!preferred || !preferred->language || std::string_view(preferred->language) == "C")
        return "en";
    // "ko" with "KR" becomes "ko-kr"; "ko" without a country stays "ko".
    return ToLower(preferred->country ? std::string(preferred->language) + "-" + preferred->country : preferred->language);
}

std::string TelephonyCountry()
{
    return {};
}

void KeepScreenAwake(bool on)
{
    state->keepsScreenAwake = on;
    // Behind a minimised window the screen is the system's.
    (on && !state->isPaused ? SDL_DisableScreenSaver : SDL_EnableScreenSaver)();
}

Stream<bool> RequestPermission(std::string_view)
{
    return Load<bool>::Of(true).DelayFrames(1);
}

void Quit()
{
    state->isQuitting = true;
}

void Restart()
{
    // A restart is also a quit, so IsQuitting alone doesn't tell the two apart.
    state->isRestarting = true;
    Quit();
}

bool IsQuitting()
{
    return state->isQuitting;
}
bool IsRestarting()
{
    return state->isRestarting;
}
bool IsPaused()
{
    return state->isPaused;
}

Stream<bool> OnPause()
{
    return state->pause;
}
Stream<> OnLowMemory()
{
    return state->lowMemory;
}
void Handle(const WindowEvent& event)
{
    using Kind = WindowEvent::Kind;
    if (event.kind == Kind::Paused || event.kind == Kind::Resumed)
        SetPaused(event.kind == Kind::Paused);
    else if (event.kind == Kind::LowMemory)
        state->lowMemory.Publish();
    else if (event.kind == Kind::Quit)
        Quit();
}

void ShutDown()
{
    Lifecycle::TellQuit();
    Frame::ShutDown();
}

} // namespace Application
