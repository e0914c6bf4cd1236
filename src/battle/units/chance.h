#pragma once

#include "data/player/battles/battle_random.h"

// Draws of the play generator as shares from 0 to below 1, divided in single precision. A chance passes when it is greater.

// For the chances of effects and passives.
inline float DrawChance()
{
    return static_cast<float>(BMUserInfo::GetPlayRand(10'000)) / 10'000.0f;
}

// For those that stats give: element, block, critical hit, miss, immunity, counter attack.
inline float DrawFineChance()
{
    return static_cast<float>(BMUserInfo::GetPlayRand(1'000'000)) / 1'000'000.0f;
}

// What is certain doesn't draw.
inline bool PassesChance(float chance)
{
    return chance >= 1 || chance > DrawChance();
}

// A place in a list that isn't empty.
template<class List> std::size_t DrawIndex(const List& list)
{
    return static_cast<std::size_t>(BMUserInfo::GetPlayRand(static_cast<std::int32_t>(list.size())));
}
