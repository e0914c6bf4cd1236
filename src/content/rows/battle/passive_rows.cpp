#include "content/rows/battle/passive_rows.h"

#include "base/packet_floats.h"

#include <algorithm>
#include <array>
#include <stdexcept>

using PlayDataConverter::ConvertDataFloat;
using PlayPacketConverter::ConvertPacketFloat;

namespace {

// Conditions on turns, chains, counts, elements, buffs, waves, deaths and levels; and those on a share of health.
constexpr std::array WholeConditions{3, 4, 5, 6, 7, 10, 15, 41, 57, 58, 59, 61, 64, 65, 67, 68, 69};
constexpr std::array FractionalConditions{8, 9, 13, 14};

constexpr std::int32_t LastEffect = 93;
constexpr std::array EffectsWithoutAmount{60, 86, 89, 90};

bool IsAmong(std::int32_t type, std::span<const int> types)
{
    return std::ranges::find(types, type) != types.end();
}

std::span<const std::int64_t> Take(std::span<const std::int64_t> packet, std::size_t& index, std::size_t count)
{
    if (index > packet.size() || packet.size() - index < count)
        throw std::out_of_range("the step packet ends inside a passive");
    return packet.subspan(std::exchange(index, index + count), count);
}

} // namespace

PassiveActiveInfo PassiveActiveInfo::FromSerializeData(std::span<const std::int64_t> packet, std::size_t& index)
{
    const auto values = Take(packet, index, 3);
    return {static_cast<PassiveActiveType>(Saturate32(values[0])), ConvertDataFloat(values[1]), Saturate32(values[2])};
}

void PassiveActiveInfo::ConvertSerializeData(std::vector<std::int64_t>& packet) const
{
    packet.insert(packet.end(), {ToInt(type), ConvertPacketFloat(floatValue), intValue});
}

bool PassiveActiveInfo::IsIntValue() const
{
    return IsAmong(ToInt(type), WholeConditions);
}

bool PassiveActiveInfo::IsFloatValue() const
{
    return IsAmong(ToInt(type), FractionalConditions);
}

PassiveEffectInfo PassiveEffectInfo::FromSerializeData(std::span<const std::int64_t> packet, std::size_t& index)
{
    const auto values = Take(packet, index, 5);
    return {
        .type = static_cast<PassiveEffectType>(Saturate32(values[0])),
        .targetPer = ConvertDataFloat(values[1]),
        .floatValue = ConvertDataFloat(values[2]),
        .intValue = Saturate32(values[3]),
        .actionType = static_cast<PassiveEffectActionType>(Saturate32(values[4])),
    };
}

void PassiveEffectInfo::ConvertSerializeData(std::vector<std::int64_t>& packet) const
{
    packet.insert(packet.end(),
                  {ToInt(type), ConvertPacketFloat(targetPer), ConvertPacketFloat(floatValue), intValue, ToInt(actionType)});
}

bool PassiveEffectInfo::IsFloatValue() const
{
    return ToInt(type) > 0 && ToInt(type) <= LastEffect && !IsAmong(ToInt(type), EffectsWithoutAmount);
}
