/*
 * Turns a share of the time into a share of the way, without any state. Each family has only its
 * "in" curve; EaseAt mirrors it for "out" and joins two halves for "in-out". Linear and the
 * flashes take paths of their own, and unknown eases count as OutQuad.
 */
#include "engine/flow/ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr float Pi = std::numbers::pi_v<float>;
constexpr float UsualOvershoot = 1.70158f;
constexpr float UsualPeriod = 0.3f;

// The eases come in triples: in, out, in-out.
enum class Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce };

// Four falls, each a parabola a quarter as high as the one before.
float BounceOut(float t)
{
    constexpr float width = 2.75f;
    // On a time axis 2.75 wide the falls end at 1, 2, 2.5 and 2.75, each at height 1: the second
    // gives 0.5 * 0.5 + 0.75.
    const auto arc = [t](float middle, float top) { return (t * width - middle) * (t * width - middle) + top; };
    if (t < 1 / width)
        return arc(0, 0);
    if (t < 2 / width)
        return arc(1.5f, 0.75f);
    return t < 2.5f / width ? arc(2.25f, 0.9375f) : arc(2.625f, 0.984375f);
}

float ElasticIn(float t, float amplitude, float period)
{
    // Below 1 the arcsine would have no value.
    amplitude = std::max(amplitude, 1.0f);
    period = period > 0 ? period : UsualPeriod;
    const float phase = std::asin(1 / amplitude);
    return -amplitude * std::exp2(10 * (t - 1)) * std::sin((t - 1) * 2 * Pi / period - phase);
}

float In(Family family, float t, float amplitude, float period)
{
    const float overshoot = amplitude > 0 ? amplitude : UsualOvershoot;
    switch (family) {
    case Family::Sine: return 1 - std::cos(t * Pi / 2);
    case Family::Quad: return t * t;
    case Family::Cubic: return t * t * t;
    case Family::Quart: return t * t * t * t;
    case Family::Quint: return t * t * t * t * t;
    case Family::Expo: return std::exp2(10 * (t - 1));
    case Family::Circ: return 1 - std::sqrt(1 - t * t);
    case Family::Elastic: return ElasticIn(t, amplitude, period);
    case Family::Back: return t * t * ((overshoot + 1) * t - overshoot);
    // Bounce is made as an "out" curve, so it is mirrored here and EaseAt mirrors it back.
    case Family::Bounce: return 1 - BounceOut(1 - t);
    }
    return t;
}

// To the end and back again, each way counting as one flash.
float FlashAt(Ease ease, float time, float flashes)
{
    constexpr Ease ways[] = {Ease::Linear, Ease::InQuad, Ease::OutQuad, Ease::InOutQuad};
    // Three flashes at time 0.5 give 1.5, which is halfway back. An odd whole number ends at 1, an
    // even one at 0.
    const float along = std::fmod(time * std::max(flashes, 1.0f), 2.0f);
    return EaseAt(ways[ToInt(ease) - ToInt(Ease::Flash)], along > 1 ? 2 - along : along);
}

} // namespace

float EaseAt(Ease ease, float time, float amplitude, float period)
{
    // Written so that a NaN becomes 0 too.
    time = time > 0 ? std::min(time, 1.0f) : 0;
    if (ease >= Ease::Flash && ease <= Ease::InOutFlash)
        return FlashAt(ease, time, amplitude);
    // The ends are exact here; the Expo curve alone would start at 1/1024.
    if (ease == Ease::Linear || time == 0 || time == 1)
        return time;
    if (ease < Ease::InSine || ease > Ease::InOutBounce)
        ease = Ease::OutQuad;

    // Family must keep the order of Ease: InOutCubic has index 8, so 8 / 3 picks Cubic and 8 % 3
    // the in-out form.
    const auto index = ToInt(ease) - ToInt(Ease::InSine);
    const auto in = [=](float t) { return In(static_cast<Family>(index / 3), t, amplitude, period); };
    if (index % 3 == 0)
        return in(time);
    if (index % 3 == 1)
        return 1 - in(1 - time);
    // InOutQuad at 0.75 is 1 - 0.25 / 2 = 0.875.
    return time < 0.5f ? in(2 * time) / 2 : 1 - in(2 - 2 * time) / 2;
}
