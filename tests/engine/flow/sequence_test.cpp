/*
 * Runs coroutine sequences on the test's clock and compares the order of the words they leave in
 * one shared trace. The sequences wait for time, frames, loads, streams, tweens or each other,
 * while the test passes time and then takes the trace. Take also empties it, so each comparison
 * sees only what came since the last one. Further tests cover who ends a sequence, where its
 * errors go and how long its locals live.
 */
#include "support/engine_test.h"
#include "support/trace.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

Trace trace;

// The word is taken by value because the coroutine outlives the call; a reference could dangle
// once the wait is over.
Sequence NoteAfter(std::string word, double seconds)
{
    co_await Seconds(seconds);
    trace(word);
}

Sequence FailsLater()
{
    // The wait makes the error arise when the sequence is resumed and not inside the call that
    // started it.
    co_await NextFrame();
    throw std::runtime_error("of a sequence");
}

struct Worker : Component {
    Sequence Work()
    {
        co_await Seconds(1);
        trace("worked");
    }
    Sequence WorkDuring(Owner* target)
    {
        co_await Tween::Idle(target, 1);
        trace("worked");
    }
};

using Sequences = EngineTest;

} // namespace

TEST_F(Sequences, WaitsOfEveryKindGoOnInOrder)
{
    Subject<int> stream;
    const Load<int> load;
    bool isReady = false;
    const auto run = RunAlways([&]() -> Sequence {
        trace("begin");
        co_await All(NoteAfter("late", 0.2), NoteAfter("early", 0.1));
        trace(co_await Load<int>::Of(1));
        co_await Until([&] { return isReady; });
        trace(co_await load);
        co_await ForEach(stream, [](int value) { trace(value); });
        trace(co_await Next(stream));
    });
    EXPECT_EQ(trace.Take(), "begin");
    Pass(0.2);
    EXPECT_EQ(trace.Take(), "early late 1");

    isReady = true;
    Frames();
    // No frame passes between these three calls. Each resumes the sequence on the spot, so it
    // already listens to the stream when 3 is published. Next on the completed stream gives 0.
    load.Deliver(2);
    stream.Publish(3);
    stream.Complete();
    EXPECT_EQ(trace.Take(), "2 3 0");
    EXPECT_FALSE(run.IsRunning());
}

TEST_F(Sequences, EndWithTheirOwnerAndCancelWhatTheyWaitFor)
{
    const auto worker = Scene::Root().AddChild("worker")->Add<Worker>();
    const Load<int> load;
    worker->Run([&]() -> Sequence { co_await load; });
    AsStream(NoteAfter("streamed", 0.1)).Subscribe(worker.Get(), [] {}, [](std::exception_ptr) { trace("completed"); });
    RunAlways([worker]() -> Sequence {
        co_await worker->Work();
        trace("goes-on");
    });

    // Hiding ends what was started by Run before, so the load loses its subscriber. The stream
    // subscribed for the worker goes on, and so does a Run started while hidden.
    worker->Object()->Show(false);
    EXPECT_FALSE(load.HasSubscribers());
    worker->Run(NoteAfter("while-hidden", 0.2));
    Pass(0.5);
    EXPECT_EQ(trace.Take(), "streamed completed while-hidden");

    worker->Run([self = worker.Get()]() -> Sequence {
        self->Object()->Destroy();
        trace(self->IsDestroyed());
        co_await NextFrame();
        trace("never");
    });
    Pass(1);
    // Work ends with its destroyed Worker before it can trace "worked", but the RunAlways that
    // awaited it goes on.
    EXPECT_EQ(trace.Take(), "true goes-on");
}

TEST_F(Sequences, AnErrorIsRaisedInWhoeverAwaitsAndAtLastLoggedWithItsPlace)
{
    RunAlways([]() -> Sequence {
        try {
            // The failure is raised at this await and ends the other sequence too, so "stopped" is
            // never traced. Since it is caught here, only the second failure reaches the log.
            co_await All(FailsLater(), NoteAfter("stopped", 1));
        } catch (const std::runtime_error&) {
            trace("caught");
        }
        co_await FailsLater();
    });
    Pass(2);
    EXPECT_EQ(trace.Take(), "caught");
    EXPECT_THAT(TakeErrors(), ElementsAre(AllOf(HasSubstr("FailsLater"), HasSubstr("of a sequence"))));

    const int captured = 1;
    // The trailing () calls the lambda here, so its closure with the captured copy would be gone
    // while the coroutine still waits. RunAlways refuses this; a lambda with captures must be
    // passed uncalled.
    EXPECT_THROW(RunAlways([copy = captured]() -> Sequence { co_await Seconds(copy); }()), std::logic_error);
}

TEST_F(Sequences, StepsOfOneFrameRunByTheirMomentsAndMayChangeTheSpeed)
{
    Clock::SetTimeScale(100);
    for (const int step : {3, 2})
        RunAlways([step]() -> Sequence {
            for (int i = 1; i <= 3; ++i)
                co_await NoteAfter(std::to_string(step * i), step);
            // Both sequences have a step at 6, and the faster one then pauses the clock. The time
            // left in the frame is dropped, so 9 is still three seconds away: 2.98 are not enough,
            // one more frame is.
            Clock::SetPaused(true);
        });
    Frame::Step(1);
    EXPECT_EQ(trace.Take(), "2 3 4 6 6");

    Clock::SetTimeScale(1);
    Pass(5);
    Clock::SetPaused(false);
    Pass(2.98);
    EXPECT_EQ(trace.Take(), "");
    Frames();
    EXPECT_EQ(trace.Take(), "9");
}

TEST_F(Sequences, RunToEndSkipsTimeNeedsNoStackAndNeverHangs)
{
    RunToEnd([]() -> Sequence {
        // This is three million seconds of waiting, and so many resumptions that one nested in
        // another would exhaust the stack.
        for (int i = 0; i < 50'000; ++i)
            co_await NoteAfter("", 60);
        co_await All(NoteAfter("done", 1));
    });
    EXPECT_EQ(trace.Take(), "done");
    EXPECT_THROW(RunToEnd([]() -> Sequence { co_await Load<int>(); }), std::runtime_error);
    EXPECT_THROW(RunToEnd(FailsLater()), std::runtime_error);
}

TEST_F(Sequences, ATweenThatDiesWithTheSameTreeDoesNotWakeThem)
{
    const auto object = Scene::Root().AddChild("worker");
    const auto earlier = object->Add<Worker>();
    const auto worker = object->Add<Worker>();
    RunWith(worker.Get(), worker->WorkDuring(worker.Get()));
    // Here the tween belongs to the other component, so it can end before the Worker whose
    // sequence waits for it. That end must not resume the sequence.
    RunAlways(worker->WorkDuring(earlier.Get()));
    object->Destroy();
    Pass(2);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(Sequences, TheirLocalsOutlastAnActionThatStopsThem)
{
    Subject<int> stream;
    Running run;
    const std::function<Wait(std::function<void()>)> waits[] = {
        [&](auto action) { return ForEach(stream, [action](int) { action(); }); },
        [&](auto action) { return Until([&, action] { return run.IsRunning() && (action(), true); }); },
        [&](auto action) {
            return All([action]() -> Sequence {
                co_await NextFrame();
                action();
                co_await Load<int>::Of(1);
                trace("never");
            });
        },
    };
    for (const auto& wait : waits) {
        run = RunAlways([&]() -> Sequence {
            const std::string local(20, 'x');
            co_await wait([&] {
                run.Stop();
                // Read after the sequence has been stopped, so its frame must live until the
                // action returns.
                trace(local.back());
            });
            trace("never");
        });
        stream.Publish(1);
        Frames(2);
        EXPECT_EQ(trace.Take(), "x");
    }
}

TEST_F(Sequences, AnActionThatHasFailedGetsNoMoreValues)
{
    EXPECT_THROW(RunToEnd([]() -> Sequence {
                     // Two values are on offer, 1 and then 2, but the first call throws.
                     co_await ForEach(Load<int>::Of(2).StartWith(1), [](int value) {
                         trace(value);
                         throw std::runtime_error("a bad table");
                     });
                 }),
                 std::runtime_error);
    EXPECT_EQ(trace.Take(), "1");
}
