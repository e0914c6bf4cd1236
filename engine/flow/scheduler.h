#pragma once
#include "engine/flow/clock.h"

#include <functional>

// The moments at which sequences, streams and tweens go on. Game code waits through those, not through this.
// An action can't be taken back: it checks by itself whether it is still wanted.
namespace Scheduler {

using Action = std::function<void()>;

void AtGameTime(Micros due, Action action);
void AtRealTime(Micros due, Action action);
void InNextFrame(Action action);
void AtEndOfFrame(Action action);

// What the frame calls, in this order.
void BeginFrame(Micros realLength);
// Runs what is due in order of its moments, ties in order of creation, and moves game time from one to the next.
void RunDue(void (*afterEach)());
void EndFrame();

} // namespace Scheduler
