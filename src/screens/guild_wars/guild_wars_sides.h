#pragma once

#include "engine/core/color.h"

struct BRGuildWarsPvpIndex;

// The two sides of a guild war: the player's guild, and the one that it is matched with.
namespace GuildWarsSides {

bool IsOwn(std::int64_t guildUID);
Color ColorOf(std::int64_t guildUID);
// A line in the ranking by damage: the player's own stands out, and the first three of each guild have its shades.
Color RankColorOf(std::int64_t guildUID, std::int32_t accountID, std::int32_t rank);

// A defence slot as the store has it now; none when it is gone.
Ref<BRGuildWarsPvpIndex> StoredSlot(const BRGuildWarsPvpIndex& slot);

} // namespace GuildWarsSides
