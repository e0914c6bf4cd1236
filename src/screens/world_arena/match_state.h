#pragma once

#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "engine/scene/link.h"

// Short names for what all screens of the world arena work with.
using Heroes = std::vector<Ref<BRUnitInfo>>;
using HeroUIDs = std::vector<std::int64_t>;
using MatchMode = WorldArenaInfo::WorldArenaMatchMode;

inline WorldArenaInfo& MatchState()
{
    return *BMUserInfo::State().worldArenaInfo;
}

inline bool IsListed(const HeroUIDs& list, std::int64_t uid)
{
    return std::ranges::count(list, uid) > 0;
}
