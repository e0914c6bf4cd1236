#pragma once

#include "engine/core/numbers.h"

// A float travels in a step packet as whole millionths, computed in single precision.
inline constexpr float PacketFloatScale = 1000000;

namespace PlayPacketConverter {
constexpr std::int64_t ConvertPacketFloat(float value)
{
    return Truncate64(value * PacketFloatScale);
}
} // namespace PlayPacketConverter

namespace PlayDataConverter {
constexpr float ConvertDataFloat(std::int64_t value)
{
    return static_cast<float>(value) / PacketFloatScale;
}
} // namespace PlayDataConverter
