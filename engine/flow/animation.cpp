/*
 * Drives tweens through their time. A launched tween waits until StartWaiting sets its clock; then
 * scheduled steps and AdvanceAll move it on. Both go through Seek, which calls StepTo for each
 * moment on the way: beginning, loop ends, completion. Callbacks may kill, reset or jump the tween
 * in the middle of a step, so the code checks isKilled, run and goal after them.
 */
#include "engine/flow/animation.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"

namespace {

struct State {
    std::vector<Ref<Animation>> waiting;
    std::vector<Ref<Animation>> started;
};
Managed<State> state;

} // namespace

// Tells whether the action ran through; an exception is logged and goes no further.
template<class F> bool Animation::Guarded(std::string_view part, F&& action)
{
    try {
        action();
        return true;
    } catch (...) {
        LogError(fmt::format("{}{}", part, ForOwner()));
        return false;
    }
}

void Animation::Launch(Owner* owner)
{
    state->waiting.push_back(Ref<Animation>::From(this));
    BindTo(owner);
}

void Animation::StartWaiting()
{
    std::erase_if(state->waiting, [](const Ref<Animation>& animation) {
        if (animation->isKilled || animation->isInSequence)
            return true;
        // Stays in the list and is asked again next time.
        if (!animation->HasContent())
            return false;
        animation->isStarted = true;
        animation->Reschedule();
        state->started.push_back(animation);
        return true;
    });
}

void Animation::AdvanceAll()
{
    for (std::size_t i = 0; i < state->started.size(); ++i)
        state->started[i]->Advance();
    // Removed only after the pass, so that its indices hold. A completed tween that is kept stays.
    std::erase_if(state->started, [](const Ref<Animation>& animation) { return animation->isKilled || animation->isInSequence; });
}

void Animation::End()
{
    Kill();
}

Micros Animation::Now() const
{
    return isRealTime ? Clock::RealTime() : Clock::GameTime();
}

void Animation::Reschedule()
{
    // With position 300 at time 5000 the start becomes 4700, so the clock goes on from 300.
    startedAt = Now() - std::max(position, goal);
    Schedule();
}

void Animation::Schedule()
{
    // Outdates the step scheduled before, which cannot be taken back. This happens even if no new
    // one follows, which is how a pause stops it.
    ++ticket;
    if (!RunsByItself())
        return;
    const auto at = isRealTime ? &Scheduler::AtRealTime : &Scheduler::AtGameTime;
    at(
        startedAt + NextMoment(),
        [self = Ref<Animation>::From(this), mine = ticket] {
            if (self->ticket != mine)
                return;
            self->Advance();
            self->Schedule();
        },
        turn);
}

void Animation::Advance()
{
    if (RunsByItself())
        Seek(Now() - startedAt);
}

Micros Animation::Reached() const
{
    // Capped at the next moment, whose callbacks have not run yet: position 100, clock 180 and
    // next moment 150 give 150.
    return RunsByItself() && !isSeeking ? std::max(position, std::min(Now() - startedAt, NextMoment())) : position;
}

void Animation::Play()
{
    if (std::exchange(isPaused, false))
        Reschedule();
}

void Animation::Pause()
{
    // Must come before isPaused is set, after which Reached no longer looks at the clock. Lowering
    // the goal also ends a jump under way.
    goal = position = Reached();
    isPaused = true;
    Schedule();
}

void Animation::Rewind()
{
    Pause();
    Reset();
    ShowAt(0);
}

void Animation::RunAgain()
{
    ++run;
    loop = 0;
    // Begins behind the delay, and hasBegun stays set, so neither the delay nor onBegin comes
    // again.
    position = goal = delay;
    isComplete = false;
    Reschedule();
}

void Animation::Reset()
{
    ++run;
    position = goal = loop = 0;
    hasBegun = isComplete = false;
    ResetLoop();
}

void Animation::Kill()
{
    if (std::exchange(isKilled, true))
        return;
    // Keeps the tween alive while its owner and callbacks let go of it.
    const auto self = Ref<Animation>::From(this);
    Unbind();
    Release();
    Call(std::exchange(onKilled, nullptr));
    onBegin = onComplete = nullptr;
    // The update handler may be the one running now; Seek then frees it at its end.
    if (!isSeeking)
        onUpdate.reset();
    ended.Complete();
}

void Animation::Jump(Micros time)
{
    const auto self = Ref<Animation>::From(this);
    Seek(std::max(time, Reached()));
    Reschedule();
}

// A jump from one of its own callbacks only moves the goal.
void Animation::Seek(Micros time)
{
    goal = std::max(goal, time);
    if (isKilled || isComplete || std::exchange(isSeeking, true))
        return;
    const auto self = Ref<Animation>::From(this);
    const auto mine = run;
    // Steps at least once, so a tween without delay begins even at time 0. With loops of 100, a
    // jump from there to 250 stops at 0, 100, 200 and 250.
    do
        StepTo(std::max(position, std::min(goal, NextMoment())));
    while (!isKilled && !isComplete && run == mine && position < goal);
    isSeeking = false;
    if (isKilled)
        onUpdate.reset();
}

void Animation::StepTo(Micros time)
{
    const auto mine = run;
    const auto goesOn = [&] { return !isKilled && run == mine; };
    position = time;
    if (time < delay)
        return;
    if (!std::exchange(hasBegun, true)) {
        Call(onBegin);
        if (goesOn() && !Guarded("the start of a tween", [this] { Begin(); }))
            Kill();
    }

    const auto length = LoopLength();
    // With delay 50, loops of 100 and loop 1, time 180 is 30 within; a backward loop shows 70.
    const auto within = time - delay - loop * length;
    if (goesOn() && !Guarded("a tween", [&] { IsBackward(loop) ? Show(length - within) : Run(within); }))
        Kill();
    if (goesOn() && onUpdate)
        Guarded("a tween's callback",
                [&] { (*onUpdate)(length > 0 ? static_cast<float>(double(within) / double(length)) : 1.0f); });
    // The length is asked anew, so a change during Run or the callback counts.
    if (!goesOn() || within < LoopLength())
        return;

    if (!IsLast(loop)) {
        // A backward loop starts from the values just reached; any other goes back to the start
        // values first.
        if (!IsBackward(++loop)) {
            ResetLoop();
            ShowAt(0);
        }
        return;
    }
    // Set before the callback, which may call for another run: that clears it and changes run, and
    // the tween is then neither published nor killed.
    isComplete = true;
    Call(onComplete);
    if (!goesOn() || isInSequence)
        return;
    if (isKept)
        ended.Publish();
    else
        Kill();
}

Micros Animation::TotalLength() const
{
    if (LoopLength() == 0)
        return delay;
    return loops > 0 ? std::min(Never, SaturatingAdd(delay, SaturatingMultiply(LoopLength(), loops))) : Never;
}

Micros Animation::NextMoment() const
{
    if (!hasBegun)
        return delay;
    // Backward loops are only shown, so their end is their only moment.
    return delay + loop * LoopLength() + std::min(LoopLength(), IsBackward(loop) ? Never : NextMomentWithin());
}

void Animation::ShowAt(Micros time)
{
    const auto length = LoopLength();
    const auto played = std::clamp<Micros>(time, delay, std::max(delay, TotalLength())) - delay;
    // The end of a loop still belongs to it: with length 100, 200 played is the end of loop 1, not
    // the start of loop 2.
    const auto loopIndex = length > 0 ? std::max<Micros>(0, played - 1) / length : 0;
    const auto within = played - loopIndex * length;
    if (!isKilled)
        Guarded("a tween", [&] { Show(IsBackward(loopIndex) ? length - within : within); });
}

// By value, since the callback may kill the tween and so free the original.
void Animation::Call(std::function<void()> callback)
{
    if (callback)
        Guarded("a tween's callback", callback);
}
