#pragma once

#include "data/rules/arenas/arena_kinds.h"
#include "engine/core/ref.h"

struct BRArenaBattleLog;
struct BRArenaInfo;
struct BRArenaMatchUser;
struct BRArenaResult;
struct BRRankingInfo;

// What the three arenas share: standings, points and tiers, teams, and logs.
namespace Server {

// That of State(), to be changed in place; made when there is none. Its name, face and role stats are renewed.
Ref<BRArenaInfo> StandingIn(ArenaKind kind);
// Copies of those who have entered the running season, the best first, each with its `iRank` and its tier for that rank.
std::vector<Ref<BRArenaInfo>> Standings(ArenaKind kind);
// Renews rank and tier of State(). The rank is -1 before it has entered the season.
Ref<BRRankingInfo> RenewRank(ArenaKind kind);

std::int32_t RunningSeason(ArenaKind kind);
// Gives State() these points, never less than 0, and the tier that goes with them.
void SetPoints(ArenaKind kind, std::int32_t points);
// Counts a battle of State() against an opponent with so many points, by the tier's points for an attack or a defence.
Ref<BRArenaResult> CountAttack(ArenaKind kind, bool isWon, std::int32_t opponentsPoints);
Ref<BRArenaResult> CountDefence(ArenaKind kind, bool isWon);

// The parties that others meet: one, or the tag arena's three.
std::vector<std::int32_t> DefenceParties(ArenaKind kind);
// Copies of an account's standing, of the slots of those parties, and of their heroes.
Ref<BRArenaMatchUser> TeamOf(ArenaKind kind, std::int32_t accountID);

// One side of a battle that has been counted.
struct Combatant {
    Ref<BRArenaInfo> standing;
    Ref<BRArenaResult> result;
    std::int32_t power = 0;
};

// A neighbour whom the computer has played keeps his points: he never attacks to win them back.
Combatant StandIn(const Ref<BRArenaInfo>& standing, bool isWon, std::int32_t power);

// Notes it in the logs of both, as of now. `iWinLose` is the attacker's.
Ref<BRArenaBattleLog> LogBattle(ArenaKind kind, const Combatant& attacker, const Combatant& defender);
// The last battles of State(), the latest first.
std::vector<Ref<BRArenaBattleLog>>& BattleLogs(ArenaKind kind);

} // namespace Server
