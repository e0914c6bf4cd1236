#pragma once

#include "engine/core/geometry.h"
#include "engine/draw/pixels.h"
#include "engine/flow/stream.h"
#include "engine/platform/window_event.h"

#include <string>
#include <vector>

// The one window with its OpenGL ES context. While none is open the screen still has a size, and nothing is drawn.
namespace Window {

// What the interface is laid out for.
constexpr int ReferenceWidth = 1280;
constexpr int ReferenceHeight = 720;

struct Options {
    std::string title{};
    int width = ReferenceWidth;
    int height = ReferenceHeight;
    bool offscreen = false; // needs no display
    bool isSeen = true;     // false: as if hidden, for tools that draw only the frames they want
};

// False, with a log line, when there is no display or no OpenGL ES 3.0.
bool Open(const Options& options);
void Close();
bool IsOpen();
// Open, and neither hidden nor minimised.
bool IsSeen();

// In pixels.
Vec2 Size();
// Works without a window too; ResetManagers then sets the size back.
void SetSize(int width, int height);
void SetFullScreen(bool on);
// The new size, after each change of size or of full screen.
Stream<Vec2> Changes();

int TargetFrameRate();
// 0 or less: as fast as the display goes.
void SetTargetFrameRate(int framesPerSecond);
// Sleeps until the next frame is due.
void WaitForNextFrame();

// What has happened since the last call. Once a frame.
std::vector<WindowEvent> Poll();
// Asks for Text and Composition events, and for the screen keyboard. Candidates are shown beside `field` (screen pixels).
void StartTextInput(const Rect& field);
void StopTextInput();

// What has been painted and not yet presented: ReadFrame().WritePng(path) takes a picture.
Pixels ReadFrame();
void Present();

} // namespace Window
