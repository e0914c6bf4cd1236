#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>

// Blanks around and a sign are allowed. None when the text doesn't parse or is out of range, which differs from 0.
std::optional<std::int32_t> ParseInt(std::string_view text);
std::optional<std::int64_t> ParseInt64(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

constexpr std::int32_t Saturate32(std::int64_t value)
{
    using Limits = std::numeric_limits<std::int32_t>;
    return static_cast<std::int32_t>(std::clamp<std::int64_t>(value, Limits::min(), Limits::max()));
}

// Toward zero; stops at the type's limits; not-a-number gives 0.
constexpr std::int64_t Truncate64(double value)
{
    using Limits = std::numeric_limits<std::int64_t>;
    if (value != value)
        return 0;
    return value >= 0x1p63 ? Limits::max() : value <= -0x1p63 ? Limits::min() : static_cast<std::int64_t>(value);
}
constexpr std::int32_t Truncate(double value)
{
    return Saturate32(Truncate64(value));
}

constexpr std::int64_t SaturatingAdd(std::int64_t a, std::int64_t b)
{
    using Limits = std::numeric_limits<std::int64_t>;
    std::int64_t sum = 0;
    return !__builtin_add_overflow(a, b, &sum) ? sum : b < 0 ? Limits::min() : Limits::max();
}

constexpr std::int64_t SaturatingSubtract(std::int64_t a, std::int64_t b)
{
    using Limits = std::numeric_limits<std::int64_t>;
    std::int64_t difference = 0;
    return !__builtin_sub_overflow(a, b, &difference) ? difference : b > 0 ? Limits::min() : Limits::max();
}

constexpr std::int64_t SaturatingMultiply(std::int64_t a, std::int64_t b)
{
    using Limits = std::numeric_limits<std::int64_t>;
    std::int64_t product = 0;
    return !__builtin_mul_overflow(a, b, &product) ? product : (a < 0) != (b < 0) ? Limits::min() : Limits::max();
}

// A share in percent, by the 7 digits that a float holds: 0.07f is 7, not 7.00000003.
double InPercent(float share);
// The same, truncated: 0.29f is 29, not 28.
std::int32_t ToPercent(float share);
