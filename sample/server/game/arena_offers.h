#pragma once

#include "sample/server/game/arena_standings.h"

// What the arena and the tag arena share: stored opponents are offered, and attacked for a ticket. All is about State().
namespace Server {

using Opponents = std::vector<Ref<BRArenaMatchUser>>;

// Pays the reward of a season that is over by mail, and sets the points back. Also for the world arena, as are the two Seats.
void LeaveEndedSeason(ArenaKind kind);
// For the arena's info request, before RenewRank: ends a season that is over, and makes an offer where there is none.
Opponents VisitArena(ArenaKind kind);
// With the defence stored. True when that has entered the running season.
bool EnterSeason(ArenaKind kind);
// Takes an ArenaMatchUserResetType. Refuses one that is not due, and takes the price of a paid one.
Opponents RenewOffer(ArenaKind kind, std::int32_t resetType);

// Answers the opponent. Refuses one who can't be attacked, and a player without a ticket.
Ref<BRArenaMatchUser> BeginAttack(ArenaKind kind, std::int32_t opponentID, std::int32_t randomSeed);

struct AttackEnd {
    Ref<BRArenaResult> result;
    Ref<BRArenaBattleLog> log; // none when the end is reported again: it is to be answered, but not paid
};

// Takes the ticket, and counts points, win points and plays for both sides. Refuses an end without its start.
AttackEnd EndAttack(ArenaKind kind, std::int32_t opponentID, bool isWon, std::int32_t power);

// For making accounts: defence teams and a place in the season, by a neighbour's strength or in a middle tier. The veteran
// also has some battles behind him.
void SeatNeighbour(ArenaKind kind);
void SeatVeteran(ArenaKind kind);

} // namespace Server
