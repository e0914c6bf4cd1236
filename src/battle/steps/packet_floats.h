#pragma once

#include "engine/core/numbers.h"

// A fraction travels in a step packet as whole millionths, computed in its own precision.
inline constexpr float PacketFloatScale = 1000000;

namespace PlayPacketConverter {
constexpr std::int64_t ConvertPacketFloat(float value)
{
    return Truncate64(value * PacketFloatScale);
}
constexpr std::int64_t ConvertPacketDouble(double value)
{
    return Truncate64(value * double(PacketFloatScale));
}
} // namespace PlayPacketConverter

namespace PlayDataConverter {
constexpr float ConvertDataFloat(std::int64_t value)
{
    return static_cast<float>(value) / PacketFloatScale;
}
constexpr double ConvertDataDouble(std::int64_t value)
{
    return static_cast<double>(value) / double(PacketFloatScale);
}
} // namespace PlayDataConverter
