#pragma once

#include <cstdint>

// Clocks count whole microseconds: sums of floating seconds make limits pass or fail by chance.
using Micros = std::int64_t;
Micros ToMicros(double seconds);
constexpr double ToSeconds(Micros time)
{
    return static_cast<double>(time) / 1e6;
}

// Game time and real time. Both move only with Frame::Step, so a test drives them by hand.
// Game time drives waits, tweens, particles and figures; real time drives throttles, streams, video and audio.
namespace Clock {

Micros GameTime();
Micros RealTime();
// The length of this frame in seconds.
float DeltaTime();
float RealDeltaTime();
std::int64_t FrameCount();

// The speed of game time, from 0 to 100. The last writer wins.
void SetTimeScale(float scale);
// While a pause lasts the scale is 0; a speed written meanwhile counts afterwards.
void SetPaused(bool paused);
bool IsPaused();
float TimeScale();

} // namespace Clock
