#pragma once

#include "data/player/change_map.h"
#include "engine/flow/stream.h"

struct BRCheckServerInfo;

namespace BMUserInfo {

// Applies a reply's added, changed and deleted records, and adds what the player gained or lost to changeValue.
// May ask for mission rewards that clear themselves, and tell of a new account rank.
void CheckServerInfo(const BRCheckServerInfo& info, ChangeMap& changeValue);
void CheckServerInfo(const BRCheckServerInfo& info);

struct RankUp {
    std::int32_t prevRank = 0;
    std::int32_t nextRank = 0;
    std::int32_t famePoint = 0;
};
// In the middle of a change.
Stream<RankUp> OnRankUp();

} // namespace BMUserInfo
