#pragma once

#include "engine/flow/clock.h"

#include <functional>

// The moments at which sequences, streams and tweens go on. Game code waits through those, not through this.
// An action can't be taken back: it checks by itself whether it is still wanted.
namespace Scheduler {

using Action = std::function<void()>;

// Of steps that are due at the same moment, the one with the earlier turn runs first. What takes several steps keeps the
// turn that it drew when it was made.
std::int64_t NewTurn();
void AtGameTime(Micros due, Action action, std::int64_t turn = NewTurn());
void AtRealTime(Micros due, Action action, std::int64_t turn = NewTurn());
void InNextFrame(Action action);
void AtEndOfFrame(Action action);

// What the frame calls, in this order.
void BeginFrame(Micros realLength);
// Runs what is due in order of its moments, ties by their turns, and moves game time from one to the next.
void RunDue(void (*afterEach)());
void EndFrame();

} // namespace Scheduler
