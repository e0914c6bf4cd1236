#include "content/rows/battle/passive_rows.h"

#include <algorithm>
#include <array>

namespace {

// Conditions on turns, chains, counts, elements, buffs, waves, deaths and levels; and those on a share of health.
constexpr std::array WholeConditions{3, 4, 5, 6, 7, 10, 15, 41, 57, 58, 59, 61, 64, 65, 67, 68, 69};
constexpr std::array FractionalConditions{8, 9, 13, 14};

constexpr std::int32_t LastEffect = 93;
constexpr std::array EffectsWithoutAmount{60, 86, 89, 90};

bool IsAmong(std::int32_t type, std::span<const int> types)
{
    return std::ranges::count(types, type) > 0;
}

} // namespace

bool PassiveActiveInfo::IsIntValue() const
{
    return IsAmong(ToInt(type), WholeConditions);
}

bool PassiveActiveInfo::IsFloatValue() const
{
    return IsAmong(ToInt(type), FractionalConditions);
}

bool PassiveEffectInfo::IsFloatValue() const
{
    return ToInt(type) > 0 && ToInt(type) <= LastEffect && !IsAmong(ToInt(type), EffectsWithoutAmount);
}
