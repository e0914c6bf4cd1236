#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

struct DungeonData;

// What the modes' starts and ends share. An account has one started battle, and its end is paid once.
namespace Server {

// What some modes report in place of a battle's end: an attempt that is not fought, but goes like the last one.
inline constexpr std::int32_t AutoClear = 1;

// The play state of a battle that only its player's client knows.
inline constexpr std::int32_t LocalBattle = 0;

// False when the same battle has begun within the last minute and nothing of it was reported: the reply was lost, and the player
// is not to pay again.
bool BeginBattle(std::int32_t dungeonID);
// For a player who is seen elsewhere: an arena's battle that he never came to, as the reply to its start was lost, is not to
// count as left when he next signs in.
void ForgetArenaBattle();
// What the battle has reported shows that its start has arrived.
void NoteBattleIsFought();
// True for the end of the started battle. False when that end is reported again, as after a lost reply: it is to be answered,
// but not paid. Refuses the end of any other battle.
[[nodiscard]] bool EndsBattle(std::int32_t dungeonID);
// The daily season in which the battle has begun that was started last. It may end after midnight.
std::int32_t DayOfBattle();

// The mode's plays and wins, and the dungeon's wins, by which it counts as cleared.
void CountPlay(const DungeonData& dungeon, bool isWon);
// Its fixed rewards, which are the answer too: those of every win, and those of the first or of a later one.
std::vector<Ref<BRResourceInfo>> GrantClearRewards(const DungeonData& dungeon, bool isFirst);

} // namespace Server
