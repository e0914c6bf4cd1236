#pragma once

#include "engine/core/ref.h"
#include "engine/flow/sequence.h"

struct ScriptUserRankEXP;

namespace BMUserInfo {

// The store's step of the start-up: loads its one table.
Sequence LoadUserInfo();
Sequence LoadRankScriptInfo();

// The first row that ends above this experience, else the last one; none while the table is empty.
Ref<const ScriptUserRankEXP> GetUserRankInfo(std::int64_t exp);
std::int32_t GetUserRank(std::int64_t exp);
std::int32_t GetUserRank();

// The experience at which the player's rank ends, and at which it began.
std::int32_t GetCurrentRankMaxExp();
std::int32_t GetPrevRankMaxExp();

// How many dungeon tickets the player's rank may hold.
std::int32_t GetCurrentTotalDungeonTicketCount();

} // namespace BMUserInfo
