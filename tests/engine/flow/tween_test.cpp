/*
 * Moves a number with tweens and sequences of tweens and checks its value after steps of known
 * length. MoveTo builds the tween that most tests use: linear, on the property "x" of an owner,
 * starting from the present x. Time moves only when a test steps a frame or passes seconds, and
 * callbacks write into the fixture's trace, so values and order can be compared exactly. Several
 * tests put many events into a single long frame to check that each happens at its own moment.
 */
#include "engine/flow/tween.h"
#include "support/engine_test.h"
#include "support/trace.h"

namespace {

class Tweening : public EngineTest {
protected:
    Tween MoveTo(float end, double seconds, Owner* target = nullptr)
    {
        return Tween::To(
                   target ? target : &lifetime, "x", [this] { return x; }, [this](float value) { x = value; }, end, seconds)
            .SetEase(Ease::Linear);
    }

    Trace trace;
    float x = 0;
};

TEST_F(Tweening, AStepMayEndItsSequenceAsItGoesBackToItsStart)
{
    const auto sequence = TweenSequence::New(&lifetime);
    const auto set = [&](float value) {
        // The value falls only when the second loop sets it back from 1 to 0, so the sequence is
        // killed from within its own step.
        if (value < x)
            sequence.Kill();
        x = value;
    };
    sequence.Append(Tween::To(&lifetime, "x", 0.0f, 1.0f, 1, set)).AppendInterval(1).SetLoops(2);
    for (int second = 0; second < 3; ++second)
        Frame::Step(1);
    EXPECT_FALSE(sequence.IsAlive());
}

} // namespace

TEST(Eases, BeginAndEndExactlyAndHaveTheirShapes)
{
    // The ends are compared exactly, so that a finished tween stands on its end value and not
    // merely near it.
    for (const auto ease : EnumValues<Ease>())
        EXPECT_EQ(std::pair(EaseAt(ease, 0), EaseAt(ease, 1)), std::pair(0.0f, 1.0f)) << EnumName(ease);
    // For example, Default gives 1 - 0.75 * 0.75 = 0.4375 and InOutCubic gives 4 * 0.25 * 0.25 *
    // 0.25 = 0.0625.
    const std::pair<Ease, float> atAQuarter[] = {{Ease::Default, 0.4375f},     {Ease::InOutCubic, 0.0625f},
                                                 {Ease::OutBack, 0.81741f},    {Ease::OutBounce, 0.47266f},
                                                 {Ease::OutElastic, 0.91161f}, {Ease(17), 0.00552f}};
    for (const auto& [ease, share] : atAQuarter)
        EXPECT_NEAR(EaseAt(ease, 0.25f), share, 1e-4) << EnumName(ease);
}

TEST_F(Tweening, OptionsShapeTheWay)
{
    // x is noted before each step, so the first number is the state right after the call. From
    // jumps to 30 at once even though a delay follows, while a duration of 0 takes effect only in
    // the next step. The endless move has loops of 1.5 seconds: after 2 seconds it is half a
    // second into the second loop, at 15.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { MoveTo(30, 2); }, "10 20 30 30 30"},
        {[&] { MoveTo(30, 0); }, "10 30 30 30 30"},
        {[&] { MoveTo(30, 2).Relative().SetDelay(1); }, "10 10 25 40 40"},
        {[&] { MoveTo(30, 2).From().SetDelay(1); }, "30 30 20 10 10"},
        {[&] { MoveTo(11, 3).SnapToWhole(); }, "10 10 11 11 11"},
        {[&] { MoveTo(30, 2).SetLoops(2, LoopType::ThereAndBack); }, "10 20 30 20 10"},
        {[&] { MoveTo(25, 1.5).SetLoops(Tween::Endless); }, "10 20 15 10 20"},
    };
    for (const auto& [start, expected] : cases) {
        x = 10;
        start();
        for (int second = 0; second < 5; ++second) {
            trace(x);
            Frame::Step(1);
        }
        EXPECT_EQ(trace.Take(), expected);
        // The endless tween would otherwise run on into later cases.
        Tween::KillAllOn(&lifetime);
    }
}

TEST_F(Tweening, ANewerTweenTakesOverAndAKilledOneStopsWhereItIs)
{
    MoveTo(100, 2).OnComplete(trace.Noting("older"));
    Pass(1);
    // The newer tween takes the property over at 50, and the older one counts as completed. Two
    // seconds of four bring x to 25, where Kill leaves it and lets the awaiting sequence go on.
    const auto newer = MoveTo(0, 4).OnComplete(trace.Noting("never")).OnKilled(trace.Noting("killed"));
    RunAlways([&]() -> Sequence {
        co_await newer;
        trace(x);
    });
    Pass(2);
    newer.Kill();
    Pass(3);
    EXPECT_EQ(trace.Take(), "older killed 25");
}

TEST_F(Tweening, ASequenceRunsEveryStepInOrderInOneFrameAndOutlivesItsTargets)
{
    Clock::SetTimeScale(100);
    Owner doomed;
    const auto sequence = TweenSequence::New(&lifetime);
    Frames(3);
    sequence.Append(MoveTo(10, 1))
        .AppendCallback([&] { trace(x); })
        .AppendInterval(1)
        .Join(MoveTo(20, 2, &doomed))
        .InsertCallback(2, [&] { doomed.EndAll(); })
        .AppendCallback([&] { trace(x); })
        .OnComplete([&] { MoveTo(0, 1).OnComplete(trace.Noting("chained")); });
    RunAlways([&]() -> Sequence {
        co_await Seconds(1.5);
        trace("between");
    });
    EXPECT_EQ(sequence.Duration(), 3);

    // At a scale of 100 this is 4 seconds: three for the sequence and one for the tween started
    // when it completes.
    Frame::Step(0.04);
    EXPECT_EQ(trace.Take(), "10 between 15 chained");
}

TEST_F(Tweening, AJumpFromItsOwnCallbackFiresTheSkippedOnes)
{
    const auto sequence = TweenSequence::New(&lifetime);
    // At 1 second the sequence jumps to 8, and the callbacks at 3 and 5 fire on the way. The
    // remaining 0.98 seconds lead to 8.98, just short of 9.
    sequence.InsertCallback(1, [&] { sequence.JumpTo(8); });
    for (const int second : {3, 5, 9})
        sequence.InsertCallback(second, trace.Noting(std::to_string(second)));
    Pass(1.98);
    EXPECT_EQ(trace.Take(), "3 5");
    Frames();
    EXPECT_EQ(trace.Take(), "9");
}

TEST_F(Tweening, KeptAndRealTimeTweensRestartCompleteAndRetarget)
{
    Clock::SetTimeScale(0);
    const auto tween = MoveTo(10, 1).InRealTime().Keep().OnComplete(trace.Noting("complete"));
    Pass(2);
    tween.Restart();
    trace(x);
    Pass(0.5);
    // x is at 5 here. Retargeting starts a full second from there, so half a second later x is at
    // 15.
    tween.Retarget(25.0);
    Pass(0.5);
    trace(x);
    tween.Complete();
    trace(x);
    EXPECT_EQ(trace.Take(), "complete 0 15 complete 25");
}

TEST_F(Tweening, AMoveFollowsANewEndInEachOfItsUpdates)
{
    const auto tween = MoveTo(10, 2).OnBegin(trace.Noting("begin"));
    // Each Retarget begins the two seconds again from the present value, so a step of one second
    // covers half of the way left to 40.
    tween.OnUpdate([&] { tween.Retarget(40.0); });
    for (int second = 0; second < 3; ++second) {
        Frame::Step(1);
        trace(x);
    }
    EXPECT_EQ(trace.Take(), "begin 20 30 35");
}

TEST_F(Tweening, OfStepsDueTogetherTheOneMadeFirstRunsFirst)
{
    const auto noteAfter = [&](std::string word) {
        RunAlways([&, word]() -> Sequence {
            co_await Seconds(1);
            trace(word);
        });
    };
    noteAfter("before");
    MoveTo(10, 1).OnComplete(trace.Noting("tween"));
    noteAfter("after");
    Pass(1);
    EXPECT_EQ(trace.Take(), "before tween after");
}

TEST_F(Tweening, ASequenceOfStepsOnOnePropertyLoopsAndRewindsToItsStart)
{
    const std::pair<LoopType, const char*> cases[] = {{LoopType::ThereAndBack, "10 30 10 0 0"},
                                                      {LoopType::Restart, "10 0 10 30 0"}};
    for (const auto& [type, expected] : cases) {
        // The second move starts where the first one ends, at 10. Keep holds on to the finished
        // sequence so that it can be rewound, which also puts x back to 0 for the next case.
        const auto sequence = TweenSequence::New(&lifetime).Append(MoveTo(10, 1)).Append(MoveTo(30, 1)).SetLoops(2, type).Keep();
        for (int second = 0; second < 4; ++second) {
            Frame::Step(1);
            trace(x);
        }
        sequence.Rewind();
        trace(x);
        EXPECT_EQ(trace.Take(), expected);
    }
}

TEST_F(Tweening, ARunningSequenceKeepsItsTimeWhenStepsAreAddedInTheMiddleOfAFrame)
{
    const auto sequence = TweenSequence::New(&lifetime).AppendInterval(4);
    RunAlways([&]() -> Sequence {
        co_await Seconds(3);
        // Three seconds have passed, so the callback at 1 is already due. It fires after this
        // sequence has reached its next wait, not inside the call.
        sequence.InsertCallback(1, trace.Noting("overdue")).AppendCallback(trace.Noting("end"));
        trace(sequence.Elapsed() >= 1);
        co_await Seconds(0.5);
        trace(sequence.Elapsed());
    });
    Frame::Step(4);
    EXPECT_EQ(trace.Take(), "true overdue 3.5 end");
}
