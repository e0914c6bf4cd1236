#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

// What the raid's panel and popups ask of a raid.
namespace GuildRaidState {

// Values of a raid's ClearFlag.
inline constexpr std::int32_t Alive = 0, Cleared = 1;

// Whether the player has yet to collect his reward for clearing that stage in that season.
bool HasRewardLeft(std::int32_t dungeonID, std::int32_t season);
// What the bosses have left of their HP, from 0 to 1; 0 without any.
float HPShare(const Ref<BRGuildRaid>& raid);

} // namespace GuildRaidState
