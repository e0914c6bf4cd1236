/*
 * Checks what Window::Poll makes of SDL events that the tests push into the queue themselves: a
 * long composed text, and window changes that arrive while the window is hidden.
 */
#include "engine/platform/window.h"

#include "support/drawing_test.h"

#include <SDL.h>

namespace {

using WindowTest = DrawingTest;

TEST_F(WindowTest, ALongCompositionArrivesWhole)
{
    // Eleven characters of three UTF-8 bytes each make 33 bytes, more than the 32 that a plain
    // SDL_TEXTEDITING event has room for.
    const std::string text = "よろしくおねがいします";
    SDL_Event event{.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(text.c_str())}};
    SDL_PushEvent(&event);
    const auto events = Window::Poll();
    const auto composition = std::ranges::find(events, WindowEvent::Kind::Composition, &WindowEvent::kind);
    ASSERT_NE(composition, events.end());
    EXPECT_EQ(composition->text, text);
}

TEST_F(WindowTest, StaysPausedWhileItIsHidden)
{
    SDL_HideWindow(SDL_GL_GetCurrentWindow());
    for (const auto change : {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_MAXIMIZED}) {
        SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = std::uint8_t(change)}};
        SDL_PushEvent(&event);
    }
    EXPECT_EQ(std::ranges::count(Window::Poll(), WindowEvent::Kind::Resumed, &WindowEvent::kind), 0);
}

} // namespace
