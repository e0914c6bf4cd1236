#pragma once

#include "engine/core/fields.h"

#include <optional>

// A value over time, drawn in a template as a list of keys by rising time: [time, value] for straight pieces, or
// [time, value, slope in, slope out] for bent ones. Before the first key and after the last it stays level.
struct Curve {
    struct Key {
        float time = 0;
        float value = 0;
        std::optional<float> slopeIn = {};
        std::optional<float> slopeOut = {};
    };

    static Curve FromJson(Json in);
    // A curve without keys is 0 everywhere.
    float Evaluate(float time) const;

    std::vector<Key> keys;
};
