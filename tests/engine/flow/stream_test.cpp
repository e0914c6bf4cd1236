/*
 * Subscribes to streams, publishes numbers or lets real time pass, and compares what arrived, in
 * order, as one line of trace. Subscriptions hang on an owner, mostly the fixture's lifetime, and
 * Hear adds the word "end" when a stream is over. The tests cover changes made in the middle of a
 * delivery, operators on values and on time, and the single value of a load.
 */
#include "engine/flow/load.h"
#include "support/engine_test.h"
#include "support/trace.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Streams : public EngineTest {
protected:
    template<class T> Subscription Hear(const Stream<T>& stream)
    {
        return stream.Subscribe(
            &lifetime, [this](const T& value) { trace(value); }, [this](std::exception_ptr) { trace("end"); });
    }

    Trace trace;
    Subject<int> numbers;
};

} // namespace

TEST_F(Streams, AnythingIsAllowedDuringADelivery)
{
    auto subject = std::make_unique<Subject<std::string>>();
    auto owner = std::make_unique<Owner>();
    Subscription second;
    subject->Subscribe(&lifetime, [&](const std::string& value) {
        trace("1" + value);
        if (value != "a")
            return;
        // From here the delivery of "a" is interrupted by a whole delivery of "b". The second
        // subscriber gets neither, the new one gets "b" but not the "a" during which it was added,
        // and then the third and fourth still receive "a".
        second.End();
        subject->Subscribe(&lifetime, [&](const std::string& later) { trace("new" + later); });
        subject->Publish("b");
    });
    second = subject->Subscribe(&lifetime, trace.Noting("2"));
    subject->Subscribe(owner.get(), [&, kept = std::string(40, '3')](const std::string& value) {
        if (value == "a") {
            // This ends the subscription that is being called and then destroys the subject. The
            // captured string is read afterwards, so the handler must be kept alive until it
            // returns.
            owner.reset();
            subject.reset();
        }
        trace(kept[0] + value);
    });
    subject->Subscribe(&lifetime, [&](const std::string& value) {
        trace("4" + value);
        throw std::runtime_error("of a subscriber");
    });

    subject->Publish("a");
    EXPECT_EQ(trace.Take(), "1a 1b 3b 4b newb 3a 4a");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("of a subscriber"), HasSubstr("of a subscriber")));
}

TEST_F(Streams, AReactiveValueTellsAtOnceAndDropsTheRestOfAnOlderDelivery)
{
    Reactive<int> level = 1;
    // On 2 this sets 3 in the middle of the delivery. The later subscriber hears 3 from the inner
    // delivery, and the rest of the one for 2 is dropped.
    level.Subscribe(&lifetime, [&](int value) { level.Set(value == 2 ? 3 : value); });
    Hear(level);
    Hear(level.First());
    level.Set(1);
    level.Set(2);
    // Set(1) told nothing because the value was equal, whereas this tells 3 a second time.
    level.SetAndNotify(3);
    EXPECT_EQ(trace.Take(), "1 1 end 3 3");
}

TEST_F(Streams, OperatorsOnValues)
{
    const auto difference = [](const std::pair<int, int>& pair) { return pair.second - pair.first; };
    // The input is 1 1 4 1. Distinct drops only a repeat of the value just before, so the last 1
    // passes. The merged stream ends once both of its parts have ended.
    const std::pair<Stream<int>, const char*> cases[] = {
        {numbers.Distinct(), "1 4 1"},
        {numbers.Skip(3), "1"},
        {numbers.First([](int n) { return n > 1; }), "4 end"},
        {numbers.Pairwise().Select(difference), "0 3 -3"},
        {numbers.First().Merge(numbers.Skip(2).First()).StartWith(9), "9 1 4 end"},
    };
    for (const auto& [stream, expected] : cases) {
        const auto subscription = Hear(stream);
        for (const int number : {1, 1, 4, 1})
            numbers.Publish(number);
        subscription.End();
        EXPECT_EQ(trace.Take(), expected);
        EXPECT_FALSE(numbers.HasSubscribers());
    }
}

TEST_F(Streams, OperatorsOnTimeCountRealTime)
{
    Clock::SetTimeScale(0);
    // The numbers 0 to 4 come at 0, 0.1, 0.2, 0.3 and 0.4 seconds, and the bar stands at 0.5.
    // Delayed by 0.25, number 2 arrives at 0.45 before the bar and 3 at 0.55 behind it.
    const std::pair<Stream<int>, const char*> cases[] = {
        {numbers.ThrottleFirst(0.3), "0 3 |"},
        {numbers.Debounce(0.15), "| 4"},
        {numbers.Delay(0.25), "0 1 2 | 3 4"},
        {numbers.IgnoreFirst(0.3), "3 4 |"},
        {Interval(0.3).Select([](Nothing) { return 7; }), "7 | 7 7"},
        {Timer(0.7).Select([](Nothing) { return 7; }), "| 7 end"},
    };
    for (const auto& [stream, expected] : cases) {
        const auto subscription = Hear(stream);
        for (int number = 0; number < 5; ++number) {
            numbers.Publish(number);
            Pass(0.1);
        }
        trace("|");
        Pass(0.5);
        subscription.End();
        EXPECT_EQ(trace.Take(), expected);
    }
}

TEST_F(Streams, ALoadGivesOneValueToEarlyAndLateAndAllOfWaitsForFailuresToo)
{
    const Load<int> load;
    std::vector<int> all;
    const Reactive<int> endless = 2;
    AllOf<int>({load, numbers, endless}).Subscribe(&lifetime, [&](const std::vector<int>& values) { all = values; });
    Hear(load);
    load.Deliver(5);
    // A load keeps its first value, so the 6 is ignored by early and late subscribers alike.
    load.Deliver(6);
    Hear(load);
    EXPECT_EQ(trace.Take(), "5 end 5 end");
    EXPECT_TRUE(all.empty());

    // AllOf was still waiting for numbers. A failure without a value fills its place with 0, and
    // the endless value counts with its present 2.
    numbers.Fail(std::make_exception_ptr(std::runtime_error("lost")));
    EXPECT_THAT(all, ElementsAre(5, 0, 2));
}
