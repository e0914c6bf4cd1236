#pragma once

#include "engine/flow/tween.h"

// What stands behind a Tween handle: a stretch of time with a delay, loops and callbacks. It moves from one of its own
// moments (begin, end of a loop, a step inside it) to the next, so that nothing is skipped however long a frame is.
class Animation : public Bound {
public:
    static constexpr Micros Never = std::numeric_limits<Micros>::max() / 4;

    Animation() : Bound(Ending::Heard) {}
    virtual ~Animation() { Unbind(); }

    // What the frame calls: after each scheduled step, and once when time has reached the frame's end.
    static void StartWaiting();
    static void AdvanceAll();

    // Lets it start by itself, and end with its owner.
    void Launch(Owner* owner);
    // Its owner is gone.
    void End() override;
    void Play();
    void Pause();
    void Rewind();
    void Kill();
    // Forward to that time since its start, delay included, through all its moments on the way.
    void Seek(Micros time);
    // The same from outside; it plays on from there.
    void Jump(Micros time);

    // With delay and loops.
    Micros TotalLength() const;
    Micros NextMoment() const;
    // Its position by its clock, which in the middle of a frame is ahead of the one that it has shown.
    Micros Reached() const;
    // Shows the values of a time, without callbacks.
    void ShowAt(Micros time);
    // Makes it ready to run once more from its start values.
    virtual void Reset();

    Micros delay = 0;
    Micros position = 0;
    int loops = 1;
    LoopType loopType = LoopType::Restart;
    bool isRealTime = false;
    bool isKept = false;
    bool isPaused = false;
    bool isInSequence = false;
    bool hasBegun = false;
    bool isComplete = false;
    bool isKilled = false;
    std::function<void()> onBegin;
    std::optional<Handler<float>> onUpdate;
    std::function<void()> onComplete;
    std::function<void()> onKilled;
    Subject<> ended;

protected:
    virtual Micros LoopLength() const = 0;
    virtual bool HasContent() const { return true; }
    virtual void Begin() {}
    // Shows a time within one loop. Only Run may call back, and only it is asked for moments inside the loop.
    virtual void Show(Micros within) = 0;
    virtual void Run(Micros within) { Show(within); }
    virtual Micros NextMomentWithin() const { return Never; }
    virtual void ResetLoop() {}
    virtual void Release() {}

    // Runs its whole length once more from now, without a new beginning.
    void RunAgain();
    // After its next moment has changed.
    void Schedule();

private:
    bool RunsByItself() const { return isStarted && !isPaused && !isComplete && !isKilled && !isInSequence; }
    Micros Now() const;
    bool IsBackward(std::int64_t loopIndex) const { return loopType == LoopType::ThereAndBack && loopIndex % 2 == 1; }
    bool IsLast(std::int64_t loopIndex) const { return LoopLength() == 0 || (loops > 0 && loopIndex + 1 >= loops); }
    void StepTo(Micros time);
    void Advance();
    // From now on its clock counts from the present position.
    void Reschedule();
    template<class F> bool Guarded(std::string_view part, F&& action);
    void Call(std::function<void()> callback);

    const std::int64_t turn = Scheduler::NewTurn();
    std::int64_t loop = 0;
    Micros goal = 0;
    Micros startedAt = 0; // on its clock
    unsigned ticket = 0;  // of the scheduled step that still counts
    unsigned run = 0;     // counts the resets, by which a step notices one from inside its callbacks
    bool isStarted = false;
    bool isSeeking = false;
};
