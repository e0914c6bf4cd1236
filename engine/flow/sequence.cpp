/*
 * Runs coroutines from a loop instead of nested calls. A SequenceRun keeps the awaited chain as a
 * stack of frames: awaiting a sequence pushes a frame, awaiting a Wait hands out a Resume with a
 * fresh ticket, and StepUntilItWaits resumes the innermost frame until the run waits, ends or has
 * no frames left. A Resume called while the run is stepping only marks it as ready, and the loop
 * goes on from there. The run's owner doesn't keep it alive; a Resume held by what it waits for
 * does.
 */
#include "engine/flow/sequence.h"

#include "engine/core/hand_over.h"
#include "engine/core/log.h"

#include <algorithm>

namespace {

// So many skipped waits in one run can only be a loop that waits for the frames to change something.
constexpr int MostSkippedWaits = 1'000'000;

// Set by Keep around its call of a lambda and taken by CheckKept when a capturing lambda's promise
// is made; a promise that finds it unset came from a direct call.
bool isKeepingLambda = false;

} // namespace

// One started sequence with those that it awaits. They are resumed from here, so that long chains need no stack.
class SequenceRun final : public Bound {
public:
    ~SequenceRun()
    {
        Unbind();
        hasEnded = true;
        PopDownTo(0);
    }

    static Ref<SequenceRun> Start(Sequence sequence, Owner* owner, Done done, bool isHurried = false,
                                  std::optional<Resume> awaiter = {})
    {
        const auto run = Ref<SequenceRun>::Make();
        run->done = std::move(done);
        run->isHurried = isHurried;
        run->awaiter = std::move(awaiter);
        // Under a null or closed owner this ends the run at once; Step then drops the pushed frame
        // without resuming it, and `done` isn't called.
        run->BindTo(owner);
        run->Push(std::move(sequence));
        run->Step();
        return run;
    }

    // A sequence that stops itself keeps its frame until its next wait.
    void End() override
    {
        if (std::exchange(hasEnded, true))
            return;
        // Ending the waits can let go of the last Resume, and with it the last other Ref to this
        // run.
        const auto self = Ref<SequenceRun>::From(this);
        Unbind();
        done = nullptr;
        waits.EndAll();
        if (!isStepping)
            PopDownTo(0);
    }

    void Push(Sequence sequence)
    {
        sequence.frame.promise().run = this;
        frames.push_back(std::move(sequence));
    }

    void Begin(const Wait& wait)
    {
        // When a wait is skipped, isWaiting stays false, so the loop resumes the frame straight
        // away.
        if (hasEnded || (isHurried && wait.onlyPassesTime && Skip()))
            return;
        // The ticket is drawn before `begin`, so a resume inside `begin` already counts: it clears
        // isWaiting and the loop goes on at once.
        const auto resume = NewWait();
        try {
            wait.begin(resume, &waits);
        } catch (...) {
            resume(std::current_exception());
        }
    }

    bool Awaits(unsigned wanted) const { return !hasEnded && isWaiting && wanted == ticket; }

    void Continue(unsigned wanted, std::exception_ptr error)
    {
        if (!Awaits(wanted))
            return;
        isWaiting = false;
        if (!frames.empty())
            frames.back().frame.promise().incoming = std::move(error);
        if (!isStepping)
            Step();
    }

    void Within(unsigned wanted, const std::function<void()>& action)
    {
        if (!Awaits(wanted))
            return;
        WithinAwaiter([&] {
            // While this is set, the action can resume or end the run without a frame being popped
            // under it; the outermost call catches up afterwards.
            const bool wasStepping = std::exchange(isStepping, true);
            try {
                action();
            } catch (...) {
                Continue(wanted, std::current_exception());
            }
            isStepping = wasStepping;
            if (!isStepping)
                StepUntilItWaits();
        });
    }

    // Whoever awaited a destroyed component's sequence goes on in the next frame, not inside the destruction.
    void Orphaned()
    {
        if (hasEnded)
            return;
        const auto self = Ref<SequenceRun>::From(this);
        waits.EndAll();
        if (isStepping)
            return;
        DropOrphans();
        // The new ticket makes older Resumes void. If no frame is left, this wait still serves to
        // finish the run.
        Scheduler::InNextFrame(NewWait());
    }

    bool hasEnded = false;
    bool isHurried = false;

private:
    Resume NewWait()
    {
        isWaiting = true;
        return Resume(Ref<SequenceRun>::From(this), ++ticket);
    }

    bool Skip()
    {
        HandOver::RunPosted();
        // At the limit the wait begins for real, so RunToEnd finds the run unfinished and throws
        // instead of looping forever.
        return ++skippedWaits < MostSkippedWaits;
    }

    template<class F> void WithinAwaiter(F action)
    {
        const auto self = Ref<SequenceRun>::From(this);
        // A run started by AllOf steps inside its awaiter's Within, so the awaiting sequence,
        // whose locals it may use, isn't resumed or destroyed until this step returns.
        if (awaiter && awaiter->IsAwaited())
            awaiter->Within(action);
        else
            action();
    }

    void Step()
    {
        WithinAwaiter([this] { StepUntilItWaits(); });
    }

    void StepUntilItWaits()
    {
        std::exception_ptr error;
        isStepping = true;
        for (DropOrphans(); !hasEnded && !isWaiting && !frames.empty(); DropOrphans())
            error = ResumeInnermost();
        isStepping = false;
        // End leaves the frames alone while a step is on the stack, so they are popped here.
        if (hasEnded)
            PopDownTo(0);
        else if (frames.empty())
            Finish(error);
    }

    // Answers the error that leaves the outermost sequence.
    std::exception_ptr ResumeInnermost()
    {
        waits.EndAll();
        // A copy of the handle, because resuming may push onto `frames` and move its elements.
        const auto frame = frames.back().frame;
        frame.resume();
        if (!frame.done())
            return nullptr;
        const auto error = frame.promise().error;
        // While the same exception passes out through several frames, only the first of them, the
        // innermost, sets the place for the log.
        if (error && error != std::exchange(lastError, error))
            failedAt = frame.promise().place;
        PopDownTo(frames.size() - 1);
        if (frames.empty())
            return error;
        frames.back().frame.promise().incoming = error;
        return nullptr;
    }

    // Sequences whose component is destroyed end here, with all that they await.
    void DropOrphans()
    {
        const auto orphan = std::ranges::find_if(frames, [](const Sequence& held) { return held.frame.promise().isOrphan; });
        if (orphan == frames.end())
            return;
        // The wait belonged to a dropped frame, so the sequence that awaited the orphan goes on,
        // without an error.
        isWaiting = false;
        PopDownTo(orphan - frames.begin());
    }

    // The locals of a frame may do anything as they go, so it leaves the list first.
    void PopDownTo(std::size_t count)
    {
        waits.EndAll();
        while (frames.size() > count) {
            const auto leaving = std::move(frames.back());
            frames.pop_back();
        }
    }

    void Finish(std::exception_ptr error)
    {
        // ForOwner needs the owner, so this comes before Unbind.
        if (error && !done)
            Log::Error("in the sequence {}{}: {}", PlaceText(failedAt), ForOwner(), ErrorText(error));
        hasEnded = true;
        Unbind();
        if (done)
            Guard("the end of a sequence", [&] { std::exchange(done, nullptr)(error); });
    }

    std::vector<Sequence> frames; // the innermost last
    Owner waits;
    Done done;
    std::optional<Resume> awaiter; // of one that runs beside others, and may use the locals of who awaits them
    std::exception_ptr lastError;
    std::source_location failedAt;
    unsigned ticket = 0;
    int skippedWaits = 0;
    bool isWaiting = false;
    bool isStepping = false;
};

void Resume::operator()(std::exception_ptr error) const
{
    run->Continue(ticket, std::move(error));
}
bool Resume::IsAwaited() const
{
    return run->Awaits(ticket);
}
void Resume::Within(const std::function<void()>& action) const
{
    run->Within(ticket, action);
}
bool Resume::IsHurried() const
{
    return run->isHurried;
}

Sequence Sequence::Keep(void* lambda, Sequence (*call)(void*), void (*destroy)(void*))
{
    std::shared_ptr<void> closure(lambda, destroy);
    isKeepingLambda = true;
    auto made = call(lambda);
    // A lambda without captures, or one that passes on another's sequence, leaves the flag set; it
    // must not excuse a later direct call.
    isKeepingLambda = false;
    // A lambda may only pass on the sequence of another, whose captures must stay as well.
    made.closure =
        made.closure ? std::make_shared<std::array<std::shared_ptr<void>, 2>>(std::array{closure, made.closure}) : closure;
    return made;
}

void Sequence::promise_type::CheckKept()
{
    if (!std::exchange(isKeepingLambda, false))
        throw std::logic_error("a lambda sequence with captures must be handed over uncalled");
}

void Sequence::promise_type::End()
{
    // A sequence that isn't in a run yet only gets the mark, and DropOrphans removes it before its
    // first step.
    isOrphan = true;
    if (run)
        run->Orphaned();
}

void Sequence::promise_type::Awaiter::await_resume()
{
    if (promise->incoming)
        std::rethrow_exception(std::exchange(promise->incoming, nullptr));
}

Sequence::promise_type::Awaiter Sequence::promise_type::await_transform(Sequence inner, Place here)
{
    place = here;
    // Only pushed, not resumed: this coroutine suspends next, and the loop then takes the inner
    // one.
    run->Push(std::move(inner));
    return {this};
}

Sequence::promise_type::Awaiter Sequence::promise_type::await_transform(Wait wait, Place here)
{
    place = here;
    run->Begin(wait);
    return {this};
}

bool Running::IsRunning() const
{
    return run && !run->hasEnded;
}

void Running::Stop() const
{
    if (run)
        run->End();
}

Running::operator Wait() const
{
    // Goes on after a stop as well as an end, and raises no error of the awaited run.
    return Until([running = *this] { return !running.IsRunning(); });
}

Running RunWith(Owner* owner, Sequence sequence, Done done)
{
    return Running(SequenceRun::Start(std::move(sequence), owner, std::move(done)));
}

Running RunAlways(Sequence sequence)
{
    return RunWith(&Owner::Program(), std::move(sequence));
}

Stream<> AsStream(Sequence sequence)
{
    // std::function must be copyable and a Sequence only moves, hence the shared pointer. The
    // first subscriber takes the sequence; a later one only hears the end.
    return Stream<>::Create([waiting = std::make_shared<std::optional<Sequence>>(std::move(sequence))](Observer<Nothing> out) {
        if (!*waiting)
            return out.Finish();
        auto taken = std::move(**waiting);
        waiting->reset();
        RunWith(out.Lifetime(), std::move(taken), out.Finisher());
    });
}

void RunToEnd(Sequence sequence)
{
    // Closes on every way out, so a run that still waits is ended and drops its `done`, which
    // refers to `failure`.
    Owner owner;
    std::exception_ptr failure;
    const auto run = SequenceRun::Start(std::move(sequence), &owner, [&](std::exception_ptr error) { failure = error; }, true);
    if (!run->hasEnded)
        HandOver::RunPosted();
    if (!run->hasEnded)
        throw std::runtime_error("a sequence that must end now waits for something that takes time");
    if (failure)
        std::rethrow_exception(failure);
}

Wait NextFrame()
{
    return {[](Resume resume, Owner*) { Scheduler::InNextFrame(std::move(resume)); }, true};
}

Wait EndOfFrame()
{
    return {[](Resume resume, Owner*) { Scheduler::AtEndOfFrame(std::move(resume)); }, true};
}

Wait Seconds(double seconds)
{
    const auto length = ToMicros(seconds);
    if (length <= 0)
        return NextFrame();
    // When a game timer resumed the sequence, GameTime() is that timer's due moment, so waits in a
    // row add up exactly: two of 0.1 seconds take 200000 microseconds, wherever the frames begin.
    return {[length](Resume resume, Owner*) { Scheduler::AtGameTime(Clock::GameTime() + length, std::move(resume)); }, true};
}

Wait RealSeconds(double seconds)
{
    const auto length = ToMicros(seconds);
    if (length <= 0)
        return NextFrame();
    return {[length](Resume resume, Owner*) { Scheduler::AtRealTime(Clock::RealTime() + length, std::move(resume)); }, true};
}

namespace {

void Poll(const Ref<std::function<bool()>>& condition, const Resume& resume)
{
    // Once the wait is over, Within does nothing, so no further check is queued and the polling
    // stops.
    resume.Within([&] {
        if ((*condition)())
            resume();
        else
            Scheduler::InNextFrame([condition, resume] { Poll(condition, resume); });
    });
}

} // namespace

Wait Until(std::function<bool()> condition)
{
    return {[shared = Ref<std::function<bool()>>::Of(std::move(condition))](Resume resume, Owner*) { Poll(shared, resume); }};
}

Wait AllOf(std::vector<Sequence> sequences)
{
    return {[waiting = Ref<std::vector<Sequence>>::Of(std::move(sequences))](Resume resume, Owner* waits) {
        // Counts one more than the sequences, taken off by the last line, so that those which
        // finish inside Start don't resume the awaiter early. With two, 3 falls to 1 if both
        // finish at once, then to 0; an empty list goes from 1 to 0.
        const Done done = [resume, open = Ref<std::size_t>::Make(waiting->size() + 1)](std::exception_ptr error) {
            if (error || --*open == 0)
                resume(error);
        };
        for (auto& sequence : std::exchange(*waiting, {}))
            if (resume.IsAwaited())
                SequenceRun::Start(std::move(sequence), waits, done, resume.IsHurried(), resume);
        done(nullptr);
    }};
}
