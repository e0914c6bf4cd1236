#pragma once

#include "engine/flow/stream.h"
#include "engine/platform/window_event.h"
#include "engine/scene/scene_object.h"

// Turns the window's events into those of the interface.
namespace Input {

// Keeps an event for the input phase of the next frame.
void Feed(WindowEvent event);
// Acts on an event at once.
void Handle(const WindowEvent& event);
// The input phase.
void Process();

// Of the finger or left mouse button that was last heard of; screen pixels from the lower left.
Vec2 PointerPosition();
bool WentUpThisFrame();
// Ends every touch and drag under way: each gets its up and its end, but no press and no drop.
void CancelPointers();

// The back key. A stroke shorter than a frame counts as held for one.
bool IsBackHeld();
// In its first held frame, then again after each interval of real time while it is held. A stroke that follows a press
// within the interval is dropped.
Stream<> BackPresses(double repeatSeconds = 0.3);

} // namespace Input
