#pragma once

#include "base/enums/modes/alien_type.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// What an event dungeon adds to its row of the dungeon list.
struct FestaDungeonList {
    std::int32_t dungeon_ID = 0;
    std::int32_t cost_Type1 = 0;
    std::int32_t cost_Type2 = 0;
    std::int32_t cost_Val1 = 0;
    std::int32_t view_RewardType1 = 0;
    std::int32_t view_RewardType2 = 0;
    std::int32_t view_RewardVal1 = 0;

    FIELDS(dungeon_ID, cost_Type1, cost_Type2, cost_Val1, view_RewardType1, view_RewardType2, view_RewardVal1)
};

// What an alien dungeon adds to its row of the dungeon list.
struct AlienDungeon {
    std::int32_t dungeonID = 0;
    std::int32_t FloorID = 0;
    std::int32_t Stage_index = 0;
    std::int32_t AlienMonsterID = 0;
    std::int32_t AlienName = 0;
    std::int32_t PreDungeonID = 0;
    std::int32_t NextDungeonID = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceVal1 = 0;
    std::int32_t alienPartyID = 0;
    std::int32_t AlienType = 0;

    FIELDS(dungeonID, FloorID, Stage_index, AlienMonsterID, AlienName, PreDungeonID, NextDungeonID, ResourceType1, ResourceType2,
           ResourceVal1, alienPartyID, AlienType)
};

// One possible reward of an alien reward group.
struct AlienRewardGroup {
    std::int32_t RewardGroup = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceVal1 = 0;
    std::int32_t Frequency = 0;

    FIELDS(RewardGroup, ResourceType1, ResourceType2, ResourceVal1, Frequency)

    Ref<BRResourceInfo> ToBRResource() const;
};

// When an alien world boss appears, and how often a player may fight it.
struct AlienWorldDungeon {
    std::int32_t dungeonID = 0;
    std::int32_t openTime = 0;
    std::int32_t runningTime = 0;
    std::int32_t joinCount = 0;

    FIELDS(dungeonID, openTime, runningTime, joinCount)
};

// One reward of an ordeal tower's reward group.
struct TowerDungeonRewardGroup {
    std::int32_t rewardGroup = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceValue = 0;

    FIELDS(rewardGroup, resourceType1, resourceType2, resourceValue)
};

// A hero's dungeon within a chapter (GroupID); owning the hero OpenUnitID opens it.
struct HeroDungeonChapterData {
    std::int32_t GroupID = 0;
    std::int32_t UnitID = 0;
    std::int32_t OpenUnitID = 0;
    std::int32_t partyType = 0;
    std::int32_t StoryFlag = 0;

    FIELDS(GroupID, UnitID, OpenUnitID, partyType, StoryFlag)
};

// How many daily rewards a group of boss dungeons or a world raid gives.
struct DailyRewardGroup {
    std::int32_t groupID = 0;
    std::int32_t rewardCount = 0;
    std::int32_t seasonType = 0;

    FIELDS(groupID, rewardCount, seasonType)
};

// One daily reward of a dungeon in such a group.
struct DailyReward {
    std::int32_t groupID = 0;
    std::int32_t dungeonID = 0;
    std::int32_t rewardType1 = 0;
    std::int32_t rewardType2 = 0;
    std::int32_t rewardvalue = 0;

    FIELDS(groupID, dungeonID, rewardType1, rewardType2, rewardvalue)
};
