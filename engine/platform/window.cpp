#include "engine/platform/window.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <chrono>
#include <thread>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

using Kind = WindowEvent::Kind;

// The real window, which outlasts a reset of the managers.
struct Native {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool isOffscreen = false;
    bool isSeen = true;
    bool isPaused = false;
    std::vector<std::optional<SDL_FingerID>> fingers; // the index is the touch's id
    std::chrono::steady_clock::time_point nextFrame;
};
Native native;

// Left to itself the allocator keeps the room of every picture that was decoded once, on each thread that did so.
void ReturnLargeBlocksToSystem()
{
#ifdef __GLIBC__
    constexpr int LargeBytes = 512 * 1024;
    mallopt(M_MMAP_THRESHOLD, LargeBytes);
#endif
}

Vec2 DrawableSize()
{
    int width = Window::ReferenceWidth;
    int height = Window::ReferenceHeight;
    if (native.window)
        SDL_GL_GetDrawableSize(native.window, &width, &height);
    return {float(width), float(height)};
}

struct Screen {
    Vec2 size = DrawableSize();
    bool isFullScreen = false;
    int targetFrameRate = 60;
    Subject<Vec2> changes;
};
Managed<Screen> screen;

void TakeSize(Vec2 size)
{
    if (std::exchange(screen->size, size) != size)
        screen->changes.Publish(size);
}

SDL_Window* MakeWindow(const char* title, int width, int height)
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE, SDL_GL_STENCIL_SIZE})
        SDL_GL_SetAttribute(channel, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    return SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

bool StartVideo(bool offscreen)
{
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // Otherwise a composition comes in pieces of 31 bytes, which are ten kana.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, offscreen ? "1" : "0");
    if (offscreen)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return false;

    // Without a display SDL falls back to this driver by itself, and would run the program where nobody sees it.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        SDL_SetError("there is no display");
        return false;
    }
    return true;
}

// SDL counts points from the top left, and a dense display has several pixels for each.
Vec2 PixelsPerPoint()
{
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(native.window, &width, &height);
    return {screen->size.x / float(std::max(width, 1)), screen->size.y / float(std::max(height, 1))};
}

WindowEvent MouseEvent(Kind kind, int button, int x, int y)
{
    const Vec2 density = PixelsPerPoint();
    const std::int32_t pointer = button == SDL_BUTTON_LEFT    ? WindowEvent::LeftButton
                                 : button == SDL_BUTTON_RIGHT ? WindowEvent::RightButton
                                                              : WindowEvent::MiddleButton;
    return {.kind = kind, .pointer = pointer, .position = {float(x) * density.x, screen->size.y - float(y) * density.y}};
}

WindowEvent WheelEvent(const SDL_MouseWheelEvent& wheel)
{
    WindowEvent event = MouseEvent(Kind::Wheel, SDL_BUTTON_LEFT, wheel.mouseX, wheel.mouseY);
    event.wheel = {wheel.preciseX, wheel.preciseY};
    return event;
}

// A new finger gets the lowest id that is free.
WindowEvent TouchEvent(Kind kind, const SDL_TouchFingerEvent& touch)
{
    auto& fingers = native.fingers;
    auto finger = std::ranges::find(fingers, std::optional(touch.fingerId));
    if (finger == fingers.end())
        finger = std::ranges::find(fingers, std::optional<SDL_FingerID>());
    if (finger == fingers.end())
        finger = fingers.emplace(finger);
    *finger = kind == Kind::PointerUp ? std::nullopt : std::optional(touch.fingerId);
    const Vec2 position{touch.x * screen->size.x, (1 - touch.y) * screen->size.y};
    return {.kind = kind, .pointer = std::int32_t(finger - fingers.begin()), .position = position};
}

Key KeyOf(const SDL_Keysym& key)
{
    switch (key.sym) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK: return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Key::Enter;
    case SDLK_TAB: return Key::Tab;
    case SDLK_BACKSPACE: return Key::Backspace;
    case SDLK_DELETE: return Key::Delete;
    case SDLK_LEFT: return Key::Left;
    case SDLK_RIGHT: return Key::Right;
    case SDLK_UP: return Key::Up;
    case SDLK_DOWN: return Key::Down;
    case SDLK_HOME: return Key::Home;
    case SDLK_END: return Key::End;
    case SDLK_v: return key.mod & (KMOD_CTRL | KMOD_GUI) ? Key::Paste : Key::None;
    default: return Key::None;
    }
}

std::optional<WindowEvent> KeyEvent(Kind kind, const SDL_KeyboardEvent& keyboard)
{
    WindowEvent event{.kind = kind, .key = KeyOf(keyboard.keysym), .isRepeat = keyboard.repeat != 0};
    if (event.key == Key::None)
        return std::nullopt;
    if (event.key == Key::Paste && kind == Kind::KeyDown) {
        char* text = SDL_GetClipboardText();
        event.text = text;
        SDL_free(text);
    }
    return event;
}

WindowEvent LongComposition(const SDL_TextEditingExtEvent& edit)
{
    WindowEvent event{.kind = Kind::Composition, .text = edit.text ? edit.text : ""};
    SDL_free(edit.text);
    return event;
}

// A desktop window that is minimised is what the background is on a phone.
std::optional<WindowEvent> StateEvent(const SDL_WindowEvent& change)
{
    switch (change.event) {
    case SDL_WINDOWEVENT_EXPOSED: Renderer::ForgetScreen(); return std::nullopt;
    case SDL_WINDOWEVENT_FOCUS_LOST: return WindowEvent{Kind::FocusLost};
    case SDL_WINDOWEVENT_MINIMIZED: return WindowEvent{Kind::Paused};
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_RESTORED:
        // Some desktops say of a window that has just been minimised that it is maximised too.
        if (SDL_GetWindowFlags(native.window) & SDL_WINDOW_HIDDEN)
            return std::nullopt;
        return WindowEvent{Kind::Resumed};
    default: return std::nullopt;
    }
}

std::optional<WindowEvent> Translate(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN: return MouseEvent(Kind::PointerDown, event.button.button, event.button.x, event.button.y);
    case SDL_MOUSEBUTTONUP: return MouseEvent(Kind::PointerUp, event.button.button, event.button.x, event.button.y);
    case SDL_MOUSEMOTION: return MouseEvent(Kind::PointerMove, SDL_BUTTON_LEFT, event.motion.x, event.motion.y);
    case SDL_MOUSEWHEEL: return WheelEvent(event.wheel);
    case SDL_FINGERDOWN: return TouchEvent(Kind::PointerDown, event.tfinger);
    case SDL_FINGERUP: return TouchEvent(Kind::PointerUp, event.tfinger);
    case SDL_FINGERMOTION: return TouchEvent(Kind::PointerMove, event.tfinger);
    case SDL_KEYDOWN: return KeyEvent(Kind::KeyDown, event.key);
    case SDL_KEYUP: return KeyEvent(Kind::KeyUp, event.key);
    case SDL_TEXTINPUT: return WindowEvent{.kind = Kind::Text, .text = event.text.text};
    case SDL_TEXTEDITING: return WindowEvent{.kind = Kind::Composition, .text = event.edit.text};
    case SDL_TEXTEDITING_EXT: return LongComposition(event.editExt);
    case SDL_WINDOWEVENT: return StateEvent(event.window);
    case SDL_APP_WILLENTERBACKGROUND: return WindowEvent{Kind::Paused};
    case SDL_APP_DIDENTERFOREGROUND: return WindowEvent{Kind::Resumed};
    case SDL_APP_LOWMEMORY: return WindowEvent{Kind::LowMemory};
    case SDL_APP_TERMINATING:
    case SDL_QUIT: return WindowEvent{Kind::Quit};
    default: return std::nullopt;
    }
}

// The system may tell of one pause twice, and of a resume where there was no pause.
bool IsNews(const WindowEvent& event)
{
    if (event.kind != Kind::Paused && event.kind != Kind::Resumed)
        return true;
    const bool pauses = event.kind == Kind::Paused;
    return std::exchange(native.isPaused, pauses) != pauses;
}

} // namespace

namespace Window {

bool Open(const Options& options)
{
    Close();
    ReturnLargeBlocksToSystem();
    native.isOffscreen = options.offscreen;
    native.isSeen = options.isSeen;
    if (StartVideo(options.offscreen))
        native.window = MakeWindow(options.title.c_str(), options.width, options.height);
    if (native.window)
        native.context = SDL_GL_CreateContext(native.window);
    if (!native.context) {
        Log::Error("The window could not be opened: {}", SDL_GetError());
        Close();
        return false;
    }

    // The driver stays loaded for the rest of the run: unloading it is slow, and it leaves memory behind.
    [[maybe_unused]] static const int driverHeld = SDL_GL_LoadLibrary(nullptr);
    SDL_GL_SetSwapInterval(options.offscreen ? 0 : 1);
    SDL_StopTextInput();
    Renderer::Start();
    Texture::SetAwaited(options.offscreen);
    TakeSize(DrawableSize());
    return true;
}

void Close()
{
    if (native.context) {
        Renderer::Stop();
        SDL_GL_DeleteContext(native.context);
    }
    if (native.window)
        SDL_DestroyWindow(native.window);
    native = {};
}

bool IsOpen()
{
    return native.context != nullptr;
}

bool IsSeen()
{
    return IsOpen() && native.isSeen && !(SDL_GetWindowFlags(native.window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED));
}

Vec2 Size()
{
    return screen->size;
}

void SetSize(int width, int height)
{
    const Vec2 size{float(width), float(height)};
    if (!IsOpen()) {
        TakeSize(size);
        return;
    }

    if (!native.isOffscreen) {
        const Vec2 density = PixelsPerPoint();
        SDL_SetWindowSize(native.window, int(size.x / density.x), int(size.y / density.y));
    } else if (SDL_Window* next = MakeWindow("", width, height)) {
        // The offscreen driver can't resize its surface.
        SDL_GL_MakeCurrent(next, native.context);
        SDL_DestroyWindow(std::exchange(native.window, next));
        Renderer::ForgetScreen();
    }
    TakeSize(DrawableSize());
}

void SetFullScreen(bool on)
{
    if (std::exchange(screen->isFullScreen, on) == on)
        return;
    if (IsOpen() && !native.isOffscreen) {
        SDL_SetWindowFullscreen(native.window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
        screen->size = DrawableSize();
    }
    screen->changes.Publish(screen->size);
}

Stream<Vec2> Changes()
{
    return screen->changes;
}

int TargetFrameRate()
{
    return screen->targetFrameRate;
}

void SetTargetFrameRate(int framesPerSecond)
{
    screen->targetFrameRate = framesPerSecond;
}

// A late frame is not made up for by hurrying the next ones.
void WaitForNextFrame()
{
    if (screen->targetFrameRate <= 0)
        return;
    const auto frame = std::chrono::nanoseconds(std::chrono::seconds(1)) / screen->targetFrameRate;
    native.nextFrame = std::max(native.nextFrame + frame, std::chrono::steady_clock::now());
    std::this_thread::sleep_until(native.nextFrame);
}

std::vector<WindowEvent> Poll()
{
    std::vector<WindowEvent> events;
    if (!IsOpen())
        return events;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        auto translated = Translate(event);
        if (!translated || !IsNews(*translated))
            continue;
        // A fast mouse names a dozen places within a frame, and only a drag cares for the way between them.
        const bool hovers = event.type == SDL_MOUSEMOTION && event.motion.state == 0;
        if (hovers && !events.empty() && events.back().kind == Kind::PointerMove && events.back().pointer == translated->pointer)
            events.back() = std::move(*translated);
        else
            events.push_back(std::move(*translated));
    }
    TakeSize(DrawableSize());
    return events;
}

void StartTextInput(const Rect& field)
{
    if (!IsOpen())
        return;
    const Vec2 density = PixelsPerPoint();
    const SDL_Rect points{int(field.x / density.x), int((screen->size.y - field.y - field.height) / density.y),
                          int(field.width / density.x), int(field.height / density.y)};
    SDL_SetTextInputRect(&points);
    SDL_StartTextInput();
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT); // what the last composition left
}

void StopTextInput()
{
    if (IsOpen())
        SDL_StopTextInput();
}

Pixels ReadFrame()
{
    if (!IsOpen())
        return {};
    Pixels frame = Pixels::Filled(int(screen->size.x), int(screen->size.y));
    glReadPixels(0, 0, frame.width, frame.height, GL_RGBA, GL_UNSIGNED_BYTE, frame.data.data());
    // OpenGL gives the bottom row first.
    for (int y = 0; y < frame.height / 2; ++y)
        std::swap_ranges(&frame.At(0, y), &frame.At(0, y) + frame.width, &frame.At(0, frame.height - 1 - y));
    return frame;
}

// Off the screen there is nothing to swap, but the frame is finished all the same.
void Present()
{
    if (IsOpen() && Renderer::TakeNewFrame())
        native.isOffscreen ? glFinish() : SDL_GL_SwapWindow(native.window);
}

} // namespace Window

#if __has_feature(address_sanitizer)
// On a desktop SDL connects to the session's message bus, whose library keeps a block for good.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libdbus-1";
}
#endif
