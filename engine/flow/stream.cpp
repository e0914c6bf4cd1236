#include "engine/flow/stream.h"

#include "engine/core/managed.h"

namespace {

Managed<Subject<>> everyFrame;

// Ticks that a long frame has missed are left out, and the beat is kept.
void TickAt(Micros due, Micros period, Observer<Nothing> out)
{
    Scheduler::AtRealTime(due, [due, period, out] {
        out.Next({});
        if (out.IsActive())
            TickAt(due + ((Clock::RealTime() - due) / period + 1) * period, period, out);
    });
}

} // namespace

Stream<> Interval(double seconds)
{
    const auto period = std::max<Micros>(1, ToMicros(seconds));
    return Stream<>::Create([period](Observer<Nothing> out) { TickAt(Clock::RealTime() + period, period, out); });
}

Stream<> Timer(double seconds)
{
    return Interval(seconds).First();
}

Stream<> EveryFrame()
{
    return *everyFrame;
}

void PublishEveryFrame()
{
    everyFrame->Publish();
}
