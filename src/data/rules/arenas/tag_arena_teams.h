#pragma once

#include "base/enums/modes/party_type.h"
#include "engine/core/ref.h"

struct BRUnitInfo;

// The player's three teams of one side, which go by the first of them: TagArenaDefense1 or TagArenaAttack1.
namespace TagArenaTeams {

inline constexpr std::int32_t Count = 3;
// The dungeon in which they fight.
inline constexpr std::int32_t DungeonID = 40002;

// Whether the party is a team of either side.
constexpr bool Include(PartyType party)
{
    return party >= PartyType::TagArenaDefense1 && party <= PartyType::TagArenaAttack3;
}
// The team of a round, counted from 0.
PartyType OfRound(PartyType first, std::int32_t round);
// The defenders attack until attack teams have been stored.
PartyType Attackers();
// Each team's power is cut to a whole number before they are added. The plain arena has one.
std::int32_t PowerOf(PartyType first, std::int32_t teams = Count);
// The hero, who may be none, as he fights here: a copy at the level of a running event, else himself.
Ref<BRUnitInfo> AtEventLevel(const Ref<BRUnitInfo>& hero);

} // namespace TagArenaTeams
