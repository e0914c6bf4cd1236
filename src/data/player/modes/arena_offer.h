#pragma once

#include "base/enums/modes/pvp_match_player_index.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRArenaMatchUser;

// The rules that arena and tag arena share for a list of offered opponents. An opponent is selected by its account.
namespace ArenaOffer {

using Opponents = std::vector<Ref<BRArenaMatchUser>>;

Ref<BRArenaMatchUser> At(const Opponents& opponents, PvPMatchPlayerIndex index);
Ref<BRArenaMatchUser> Selected(const Opponents& opponents, std::int32_t accountID);

// Those that can still be fought, and the nearest of them beside the selected one.
// When the selected one is not in the list, the last of them is to its left and none to its right.
Opponents Matchable(const Opponents& opponents);
Ref<BRArenaMatchUser> Neighbour(const Opponents& opponents, std::int32_t accountID, bool left);

bool AnyFought(const Opponents& opponents);

// When the offer was made; now for an empty one.
DateTime TimeOf(const Opponents& opponents);

} // namespace ArenaOffer
