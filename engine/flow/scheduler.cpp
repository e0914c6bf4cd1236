/*
 * Holds the game and real clocks and the queues of steps that wait for a moment or a frame.
 * BeginFrame advances real time and swaps in the steps queued for this frame; RunDue runs those,
 * then the real timers, then the game timers, and moves game time along; EndFrame runs the last
 * queue. Steps add to the same state while they run, so no loop here walks a container that they
 * can add to.
 */
#include "engine/flow/scheduler.h"

#include "engine/core/device_clock.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/core/numbers.h"

#include <cmath>
#include <map>
#include <vector>

namespace {

using Scheduler::Action;

struct Moment {
    Micros due;
    std::int64_t turn;
    auto operator<=>(const Moment&) const = default;
};
using Timers = std::multimap<Moment, Action>;

constexpr float GreatestScale = 100;
constexpr double LongestWait = 1e9; // seconds; far from where the sum of two overflows

struct State {
    Micros gameTime = 0;
    Micros realTime = 0;
    Micros frameLength = 0;
    std::int64_t frameCount = 0;
    std::int64_t turns = 0;
    float scale = 1;
    bool isPaused = false;

    Timers gameTimers;
    Timers realTimers;
    std::vector<Action> thisFrame;
    std::vector<Action> nextFrame;
    std::vector<Action> endOfFrame;
};
Managed<State> state;

void Run(const Action& action)
{
    Guard("a scheduled step", action);
}

bool IsDue(const Timers& timers, Micros time)
{
    return !timers.empty() && timers.begin()->first.due <= time;
}

void RunFirst(Timers& timers)
{
    // Taken out of the map before it runs, because the action may add timers.
    Run(timers.extract(timers.begin()).mapped());
}

// A step that changes the scale changes it for the rest of the frame.
void RunGameTimers(void (*afterEach)())
{
    // Real microseconds of the frame not yet used. With 20000 at scale 2 and a timer due 10000
    // ahead, 5000 are used and 15000 left; if that step sets the scale to 1, game time advances
    // 25000 in all, not 40000.
    auto realLeft = static_cast<double>(state->frameLength);
    const auto frameEnd = [&] { return state->gameTime + std::llround(realLeft * Clock::TimeScale()); };
    while (IsDue(state->gameTimers, frameEnd())) {
        // At scale 0 frameEnd is the present game time, so no gap is above zero and nothing
        // divides by zero.
        if (const auto gap = state->gameTimers.begin()->first.due - state->gameTime; gap > 0) {
            realLeft = std::max(0.0, realLeft - static_cast<double>(gap) / Clock::TimeScale());
            state->gameTime += gap;
        }
        RunFirst(state->gameTimers);
        afterEach();
    }
    state->gameTime = frameEnd();
}

} // namespace

Micros ToMicros(double seconds)
{
    // Clamped before the conversion, so even an infinite wait gives a finite length, 1e15
    // microseconds.
    return Truncate64(std::round(std::clamp(seconds, -LongestWait, LongestWait) * 1e6));
}

Micros Clock::GameTime()
{
    return state->gameTime;
}
Micros Clock::RealTime()
{
    return state->realTime;
}
float Clock::DeltaTime()
{
    return RealDeltaTime() * TimeScale();
}
float Clock::RealDeltaTime()
{
    return static_cast<float>(ToSeconds(state->frameLength));
}
std::int64_t Clock::FrameCount()
{
    return state->frameCount;
}
void Clock::SetTimeScale(float scale)
{
    // Negative values and NaN fail the comparison and give 0, which stops game time.
    state->scale = scale > 0 ? std::min(scale, GreatestScale) : 0;
}
void Clock::SetPaused(bool paused)
{
    state->isPaused = paused;
}
bool Clock::IsPaused()
{
    return state->isPaused;
}
float Clock::TimeScale()
{
    return state->isPaused ? 0 : state->scale;
}

std::int64_t Scheduler::NewTurn()
{
    return ++state->turns;
}

void Scheduler::AtGameTime(Micros due, Action action, std::int64_t turn)
{
    state->gameTimers.emplace(Moment{due, turn}, std::move(action));
}

void Scheduler::AtRealTime(Micros due, Action action, std::int64_t turn)
{
    state->realTimers.emplace(Moment{due, turn}, std::move(action));
}

void Scheduler::InNextFrame(Action action)
{
    state->nextFrame.push_back(std::move(action));
}
void Scheduler::AtEndOfFrame(Action action)
{
    state->endOfFrame.push_back(std::move(action));
}

void Scheduler::BeginFrame(Micros realLength)
{
    ++state->frameCount;
    state->frameLength = realLength;
    state->realTime += realLength;
    state->thisFrame.swap(state->nextFrame);
    DeviceClock::Advance(TimeSpan(realLength * TimeSpan::TicksPerMillisecond / 1000));
}

void Scheduler::RunDue(void (*afterEach)())
{
    // These steps still see the game time at which the last frame ended.
    for (const auto& action : state->thisFrame)
        Run(action);
    state->thisFrame.clear();
    afterEach();
    while (IsDue(state->realTimers, state->realTime)) {
        RunFirst(state->realTimers);
        afterEach();
    }
    RunGameTimers(afterEach);
}

void Scheduler::EndFrame()
{
    // Exchanged for an empty list first, so what a step queues here runs at the end of the next
    // frame.
    for (const auto& action : std::exchange(state->endOfFrame, {}))
        Run(action);
}
