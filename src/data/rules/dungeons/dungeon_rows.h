#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// A row of the dungeon list: what dungeons of every mode have in common.
struct DungeonListData {
    std::int32_t dungeon_ID = 0;
    std::int32_t modeID = 0; // a ContentsType
    std::int32_t floor = 0;
    std::int32_t floor_index = 0;
    std::int32_t slotLimitInfo = 0; // the rule set of its party slots
    std::int32_t scenarioID = 0;
    std::int32_t openLv = 0;       // player rank needed to enter
    std::int32_t preDungeonID = 0; // must be cleared first; -1 for none
    std::int32_t ObjectDataID = 0; // battlefield layout
    std::int32_t TeamCount = 0;
    std::int32_t BackgroundIMG = 1; // map number
    std::int32_t backgroundSound = 0;
    std::int32_t playerWin = 0; // 1: the battle counts as won however it ends
    std::int32_t bonusUserPassiveGroup = 0;
    std::int32_t bonusMonsterPassiveGroup = 0;
    std::int32_t storySeason = -1;
    std::int32_t limitTurn = -1;

    FIELDS(dungeon_ID, modeID, floor, floor_index, slotLimitInfo, scenarioID, openLv, preDungeonID, ObjectDataID, TeamCount,
           BackgroundIMG, backgroundSound, playerWin, bonusUserPassiveGroup, bonusMonsterPassiveGroup, storySeason, limitTurn)
};

// One monster of a dungeon's wave.
struct BRDungeonMonsterData {
    std::int32_t dungeonID = 0;
    std::int32_t unit_id = 0;
    std::int32_t unit_level = 0;
    std::int32_t unit_rareness = 0;
    std::int32_t unit_tier = 0;
    std::int32_t unit_grade = 0;
    std::int32_t equip_id = 0;
    std::int32_t equip_id2 = 0;
    std::int32_t position = 0;
    std::int32_t activeTurn = 0;
    std::int32_t monsterPatternID = 0;
    std::int32_t wave = 0;
    std::int32_t team = 1;
    std::int32_t group = -1;

    FIELDS(dungeonID, unit_id, unit_level, unit_rareness, unit_tier, unit_grade, equip_id, equip_id2, position, activeTurn,
           monsterPatternID, wave, team, group)
};

// A reward for clearing a dungeon: for the first clear (firstClear 1), for later ones (0) or for all (-1).
struct BRDungeonFixedRewardData {
    std::int32_t dungeonID = 0;
    std::int32_t resource_type1 = 0;
    std::int32_t resource_type2 = 0;
    std::int32_t resource_type3 = 0;
    std::int32_t val_1 = 0;
    std::int32_t val_2 = 0;
    std::int32_t val_3 = 0;
    std::int32_t isView = 0;
    std::int32_t firstClear = 0;

    FIELDS(dungeonID, resource_type1, resource_type2, resource_type3, val_1, val_2, val_3, isView, firstClear)

    bool IsPaid(bool isFirst) const { return firstClear == -1 || firstClear == std::int32_t(isFirst); }
    // Before the first clear some stay hidden.
    bool IsListed(bool isFirst) const { return IsPaid(isFirst) && (!isFirst || isView != 0); }
    Ref<BRResourceInfo> ToBRResourceInfo() const;
};

// What a dungeon yields while the player is idle.
struct BRDungeonRewardTimeData {
    std::int32_t dungeonID = 0;
    std::int32_t resource_type1 = 0;
    std::int32_t resource_type2 = 0;
    std::int32_t resource_type3 = 0;
    std::int32_t val_1 = 0;
    std::int32_t val_2 = 0;
    std::int32_t val_3 = 0;
    std::int32_t ratio = 0;
    std::int32_t ratioGuildBuffGroup = 0;

    FIELDS(dungeonID, resource_type1, resource_type2, resource_type3, val_1, val_2, val_3, ratio, ratioGuildBuffGroup)
};

// The price and the yield of the day's n-th purchase of idle rewards.
struct FastRewardTime {
    std::int32_t fastRewardTime = 0;
    std::int32_t rewardMinute = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceTypeValue = 0;

    FIELDS(fastRewardTime, rewardMinute, resourceType1, resourceType2, resourceTypeValue)

    Ref<BRResourceInfo> GetCost() const;
};

// What a story dungeon adds to its row of the dungeon list.
struct NormalStoryDungeonList {
    std::int32_t dungeon_ID = 0;
    std::int32_t cost_Type1 = 0;
    std::int32_t cost_Type2 = 0;
    std::int32_t cost_Val1 = 0;
    std::int32_t star_1_MissionID = 0;
    std::int32_t star_2_MissionID = 0;
    std::int32_t star_3_MissionID = 0;
    std::int32_t openCoolTime = 0;

    FIELDS(dungeon_ID, cost_Type1, cost_Type2, cost_Val1, star_1_MissionID, star_2_MissionID, star_3_MissionID, openCoolTime)
};

// What a hard dungeon adds; its preDungeonID is a second condition beside that of the dungeon list.
struct HardStoryDungeon {
    std::int32_t dungeon_ID = 0;
    std::int32_t FailCost_Type1 = 0;
    std::int32_t FailCost_Type2 = 0;
    std::int32_t FailCost_Val1 = 0;
    std::int32_t preDungeonID = 0;
    std::int32_t star_1_MissionID = 0;
    std::int32_t star_2_MissionID = 0;
    std::int32_t star_3_MissionID = 0;
    std::int32_t openCoolTime = 0;

    FIELDS(dungeon_ID, FailCost_Type1, FailCost_Type2, FailCost_Val1, preDungeonID, star_1_MissionID, star_2_MissionID,
           star_3_MissionID, openCoolTime)
};

// The condition of one star.
struct DungeonMissionData {
    std::int32_t missionID = 0;
    std::int32_t missionType = 0;
    std::int32_t missionValue = 0;
    std::int32_t descID = 0;

    FIELDS(missionID, missionType, missionValue, descID)
};

// The reward of one star of a dungeon or, with dungeonID -1, of starIndex stars on a floor.
struct StarSystemReward {
    std::int32_t modeID = 0;
    std::int32_t storySeason = 0;
    std::int32_t floor = 0;
    std::int32_t dungeonID = 0;
    std::int32_t viewIndex = 0;
    std::int32_t starIndex = 0;
    std::int32_t rewardType1 = 0;
    std::int32_t rewardType2 = 0;
    std::int32_t rewardVal1 = 0;

    FIELDS(modeID, storySeason, floor, dungeonID, viewIndex, starIndex, rewardType1, rewardType2, rewardVal1)

    Ref<BRResourceInfo> GetReward() const;
};

// A passive of a group that dungeons give to one side.
struct DungeonPassive {
    std::int32_t groupID = 0;
    std::int32_t passiveID = 0;

    FIELDS(groupID, passiveID)
};
