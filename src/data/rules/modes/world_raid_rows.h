/*
 * Holds the two kinds of row behind the world raid, joined by rewardID: a raid dungeon's row names
 * a set of rewards, and the reward rows with that number belong to it. Several dungeons may name
 * the same set. In both structs FIELDS names the members in the order in which they are declared,
 * and numbers are 0 until a row is filled in.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// What a world raid dungeon adds to its row of the dungeon list. A group (one boss) has a dungeon for each party size.
struct WorldRaidDungeonList {
    std::int32_t groupID = 0;
    // Lookups by group use groupID and this together, so the pair has to be unique for each
    // dungeon to be found.
    std::int32_t partyCount = 0;
    std::int32_t dungeon_ID = 0;
    std::int32_t bossBackID = 0;
    std::int32_t phaseInId = 0;
    std::int32_t phaseOutID = 0;
    std::int32_t heroCount_1P = 0;
    std::int32_t heroCount_2P = 0;
    std::int32_t heroCount_3P = 0;
    // For joining, these three are read only from the group's row with partyCount 2.
    std::int32_t join_cost_Type1 = 0;
    std::int32_t join_cost_Type2 = 0;
    std::int32_t join_cost_Val1 = 0;
    std::int32_t clear_cost_Type1 = 0;
    std::int32_t clear_cost_Type2 = 0;
    std::int32_t clear_cost_Val1 = 0;
    std::int32_t preDungeonID = 0;
    // The boss of phase 0; BossID2p and BossID3p are those of phases 1 and 2.
    std::int32_t BossID = 0;
    std::int32_t BossID2p = 0;
    std::int32_t BossID3p = 0;
    std::int32_t dungeon_Name = 0;
    std::int32_t bossWaveCount = 0;
    std::int32_t rewardID = 0;
    std::int32_t CondString = 0;
    std::int32_t clear_kill_count = 0;
    std::int32_t bossLevelLiveCount_1 = 0;
    std::int32_t bossLevelLiveCount_2 = 0;
    std::int32_t bossLevelLiveCount_3 = 0;
    std::int32_t bossLevelSkillDesc_1 = 0;
    std::int32_t bossLevelSkillDesc_2 = 0;
    std::int32_t bossLevelSkillDesc_3 = 0;
    std::int32_t waveAlarmString_1 = 0;
    std::int32_t waveAlarmString_2 = 0;
    std::int32_t waveAlarmString_3 = 0;
    std::int32_t waveAlarmString_4 = 0;
    std::int32_t waveAlarmString_5 = 0;

    FIELDS(groupID, partyCount, dungeon_ID, bossBackID, phaseInId, phaseOutID, heroCount_1P, heroCount_2P, heroCount_3P,
           join_cost_Type1, join_cost_Type2, join_cost_Val1, clear_cost_Type1, clear_cost_Type2, clear_cost_Val1, preDungeonID,
           BossID, BossID2p, BossID3p, dungeon_Name, bossWaveCount, rewardID, CondString, clear_kill_count, bossLevelLiveCount_1,
           bossLevelLiveCount_2, bossLevelLiveCount_3, bossLevelSkillDesc_1, bossLevelSkillDesc_2, bossLevelSkillDesc_3,
           waveAlarmString_1, waveAlarmString_2, waveAlarmString_3, waveAlarmString_4, waveAlarmString_5)
};

// A reward for reaching a number of kills in a world raid.
struct WorldRaidDungeonReward {
    std::int32_t rewardID = 0;
    std::int32_t monsterKillCount = 0;
    std::int32_t currentWave = 0;
    // Rows with the same index form one step, whose rewards are collected together, so their
    // monsterKillCount has to agree.
    std::int32_t rewardIndex = 0;
    std::int32_t resource_type1 = 0;
    std::int32_t resource_type2 = 0;
    std::int32_t resource_type3 = 0;
    // The value that GetReward uses, with resource_type1 and resource_type2.
    std::int32_t val_1 = 0;
    std::int32_t val_2 = 0;
    std::int32_t val_3 = 0;

    FIELDS(rewardID, monsterKillCount, currentWave, rewardIndex, resource_type1, resource_type2, resource_type3, val_1, val_2,
           val_3)

    Ref<BRResourceInfo> GetReward() const;
};
