#pragma once

#include "base/records/dungeons/br_dimension_gap_stage_monster_info.h"
#include "base/records/dungeons/br_dimension_gap_unit_info.h"
#include "base/type3_key.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRDimensionGapInfo;
struct BRDimensionGapStageInfo;

// What a hero carries from stage to stage, with its maxima.
struct DimensionGapUnitInfo : BRDimensionGapUnitInfo {
    std::int32_t MaxHP = 0;
    std::int32_t MaxSP = 0;

    // The maxima stay 0 for a hero that the player does not own.
    void InitInfo(const BRDimensionGapUnitInfo& info);
    Ref<BRDimensionGapUnitInfo> GetSendInfo() const;
};

// What a monster carries from attempt to attempt, with its values from the stage's table.
struct DimensionGapStageMonsterInfo : BRDimensionGapStageMonsterInfo {
    std::int32_t monsterID = 0; // filled by the store's look-ups
    std::int32_t MaxHP = 0;
    std::int32_t Level = 1;
    std::int32_t Tier = 0;

    void InitInfo(const BRDimensionGapStageMonsterInfo& info);
    Ref<BRDimensionGapStageMonsterInfo> GetSendInfo() const;
};

// The player's run through the dimension gap.
struct UserDimensionGapInfo {
    std::int32_t GroupID = -1;
    std::int32_t SeasonDaily = -1;
    std::int32_t DailyScore = 0;
    std::int32_t DungeonID = -1; // the stage being played
    bool IsChangeParty = true;
    bool IsAllClear = false;

    // The server's record does not carry these three.
    std::int32_t SeasonWeekly = -1;
    std::int32_t WeeklyBestScore = 0;
    bool HasDailyReward = false;

    OrderedMap<std::int32_t, Ref<BRDimensionGapStageInfo>> stageInfo;
    OrderedMap<std::int64_t, Ref<DimensionGapUnitInfo>> unitInfo;
    OrderedMap<Type3Key, Ref<DimensionGapStageMonsterInfo>> monsterInfo; // by dungeon and position

    void SetInfo(const BRDimensionGapInfo& info);
    // For the end request: shares the selected dungeon's stage result; heroes and monsters are left for the battle to fill.
    Ref<BRDimensionGapInfo> GetSendData() const;

    Ref<BRDimensionGapStageInfo> GetDimensionGapStageInfo(std::int32_t dungeonID) const;
    Ref<DimensionGapUnitInfo> GetCurrentDimensionGapUnitState(std::int64_t uid) const;
    Ref<DimensionGapStageMonsterInfo> GetDimensionGapMonster(std::int32_t dungeonID, std::int32_t position) const;
    // By position.
    std::vector<Ref<DimensionGapStageMonsterInfo>> GetDimensionGapMonsterList(std::int32_t dungeonID) const;
    std::vector<Ref<DimensionGapStageMonsterInfo>> GetCurrentDimensionGapMonsterList() const;
};
