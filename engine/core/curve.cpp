/*
 * Reads the keys of a curve from JSON and works out its value at a time between them.
 */
#include "engine/core/curve.h"

#include "engine/core/json/json.h"

#include <algorithm>

Curve Curve::FromJson(Json in)
{
    Curve curve;
    for (const auto& numbers : ::FromJson<std::vector<std::vector<float>>>(in)) {
        if (numbers.size() != 2 && numbers.size() != 4)
            throw JsonError("a key of a curve has two or four numbers");
        // Evaluate searches by halves and needs this order. Equal times are allowed and make a
        // jump.
        if (!curve.keys.empty() && numbers[0] < curve.keys.back().time)
            throw JsonError("the keys of a curve are not in order of time");
        curve.keys.push_back(numbers.size() == 2 ? Key{numbers[0], numbers[1]}
                                                 : Key{numbers[0], numbers[1], numbers[2], numbers[3]});
    }
    return curve;
}

float Curve::Evaluate(float time) const
{
    if (keys.empty())
        return 0;
    // The first key later than the time. Of two keys at the same time the second therefore counts,
    // and the span below is above zero.
    const auto to = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (to == keys.begin() || to == keys.end())
        return (to == keys.begin() ? keys.front() : keys.back()).value;

    // A cubic through both keys, as the straight line plus what the slopes add to it.
    const auto from = to - 1;
    const float span = to->time - from->time;
    const float rise = to->value - from->value;
    const float t = (time - from->time) / span;
    // A missing slope bends nothing. From (0, 0) to (2, 10) the value at time 1 is 5; a slope out
    // of 0 makes this bend -10 and the value 3.75.
    const float bendOut = from->slopeOut ? *from->slopeOut * span - rise : 0;
    const float bendIn = to->slopeIn ? *to->slopeIn * span - rise : 0;
    return from->value + rise * t + t * (1 - t) * ((1 - t) * bendOut - t * bendIn);
}
