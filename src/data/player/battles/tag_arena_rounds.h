#pragma once

#include "base/enums/battle/team_type.h"
#include "engine/core/ref.h"

struct SaveTagArenaInfo;
struct SaveTagArenaInfoV2;

// A running tag-arena match: up to three rounds, of which two win.
namespace BMUserInfo {

void InitTagArenaLocalInfo();

// Counted from 0.
std::int32_t GetTagArenaRound();
void AddTagArenaRound();

// 1 is a round won; any other result is a round lost.
void AddTagArenaRoundResult(std::int32_t result);
// Whether the player won that round; none while it has no result.
std::optional<bool> TryGetTagArenaResult(std::int32_t round);
// How many of the first rounds that side has won.
std::int32_t GetTagArenaRoundResult(TeamType team, std::int32_t rounds);
// 1 when the match is won, 0 when it is lost, -1 while it goes on.
std::int32_t CheckTagArenaRoundResult();

// The stored record of a round, made when there is none, for the battle to fill.
Ref<SaveTagArenaInfoV2> GetTagArenaSaveDataV2(std::int32_t tagRound);

} // namespace BMUserInfo
