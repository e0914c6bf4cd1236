#pragma once

#include <functional>

// The order of a frame. The program hangs its own work into the phases.
namespace Frame {

enum class Phase {
    Input, // then the results from other threads
    Sessions,
    Popups, // then start hooks, per-frame hooks and streams, sequences and tweens, late hooks
    Layout, // then the sequences that wait for the end of the frame, and this phase once more
    Draw,   // after the memory of destroyed objects is freed
};

// For every frame from now on, guarded, in the order of adding.
void Add(Phase phase, std::function<void()> action);

// One frame that has taken so many seconds of real time.
void Step(double realSeconds);

// Destroys all objects, with their hooks, ends all that runs, and sets every manager back. A new run can follow.
void ShutDown();

} // namespace Frame
