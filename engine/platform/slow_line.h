#pragma once

#include <cstdint>

// A network for tests and tools that is slow and breaks off what it carries.
struct SlowLine {
    double megabits = 0;  // a second, for all answers together; 0 is no limit
    double delay = 0;     // seconds before an answer begins
    double lostShare = 0; // of the answers, from 0 to 1

    double SecondsFor(std::int64_t bytes) const { return megabits > 0 ? static_cast<double>(bytes) * 8 / 1e6 / megabits : 0; }
};
