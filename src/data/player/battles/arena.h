#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/pvp_match_player_index.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRArenaMatchUser;
struct BRPairInt64Int;
struct BRUnitInfo;

// The offered opponents, the rewards that a tier earns by time, and the defence teams.
namespace BMUserInfo {

// The selected opponent, and its hero at one position.
Ref<BRArenaMatchUser> GetCurrentPvPMatchUserInfo();
Ref<BRUnitInfo> GetCurrentPvpMatchUserPartyInfo(EUnitPosition position);

// Opponents that can still be fought.
std::vector<Ref<BRArenaMatchUser>> GetMatchablePvpMatchUserList();
std::int32_t GetMatchablePvpMatchUserCount();

// The nearest of them to the left or right of the selected one: find it, select it.
Ref<BRArenaMatchUser> GetChangePvPMatchUser(bool left);
void SetChangePvPMatchUser(bool left);

// Rewards that have accrued; seconds into the running interval; the same as a share of it, none without a tier.
std::int32_t GetArenaTierRewardCount();
std::int32_t GetArenaTierRewardTime();
std::optional<float> GetArenaTierRewardTimeProgress();

// Uid and total power of each defender.
std::vector<Ref<BRPairInt64Int>> GetArenaDefenceTeamInfo();
std::vector<Ref<BRPairInt64Int>> GetTagArenaDefenceTeamInfo();

} // namespace BMUserInfo
