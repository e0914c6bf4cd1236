#pragma once

#include "engine/core/ref.h"

struct BRDimensionGapPlay;
struct BRDimensionGapStageInfo;
struct DimensionGapStageMonsterInfo;
struct DimensionGapUnitInfo;

// The run in which heroes and monsters keep their wounds from stage to stage.
// With newInfo, a hero or monster that has no state yet gets a new one at full health, which is not stored.
namespace BMUserInfo {

Ref<DimensionGapUnitInfo> GetCurrentDimensionGapUnitState(std::int64_t uid, bool newInfo);

Ref<BRDimensionGapStageInfo> GetCurrentDimensionGapStageInfo();
Ref<BRDimensionGapStageInfo> GetDimensionGapStageInfo(std::int32_t dungeonID);
bool CheckDimensionGapAllClear();

// A new state from here has neither level nor tier: both are 0.
Ref<DimensionGapStageMonsterInfo> GetDimensionGapMonsterInfo(std::int32_t dungeonID, std::int32_t position, bool newInfo);
// The stored states, by position.
std::vector<Ref<DimensionGapStageMonsterInfo>> GetCurrentDimensionGapMonsterList();
// One state, stored or new, for each monster in the dungeon's table.
std::vector<Ref<DimensionGapStageMonsterInfo>> GetDimensionGapMonsterListNewInfo(std::int32_t dungeonID);

std::int32_t GetCurrentDimensionGapScore();
std::int32_t GetCurrentDimensionGapGroupID();
bool GetDimensionIsChangeParty();

// This week's result of a group.
Ref<BRDimensionGapPlay> GetDimensionGapPlay(std::int32_t groupID);

} // namespace BMUserInfo
