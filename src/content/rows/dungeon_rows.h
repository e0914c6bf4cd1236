#pragma once

#include "engine/core/fields.h"

struct BRResourceInfo;

// A floor of an ordeal tower.
struct OrdealDungeonInfo {
    std::int32_t groupID = -1;
    std::int32_t floor = 0;
    std::int32_t dungeonID = 0;
    std::int32_t partyCount = 0;
    std::int32_t unitTypeStr = 0;
    std::int32_t BuffTypeStr = 0;
    std::int32_t monUnitID_1 = 0;
    std::int32_t monUnitID_2 = 0;
    std::int32_t monUnitID_3 = 0;
    std::int32_t monUnitID_10 = 0;
    std::int32_t monUnitID_11 = 0;
    std::int32_t monUnitID_12 = 0;
    std::int32_t clearRewardGroup = 0;
    std::int32_t waitRewardGroup = 0;
    std::int32_t turnChargeMana = 0;
    std::int32_t maxWave = 0;

    FIELDS(groupID, floor, dungeonID, partyCount, unitTypeStr, BuffTypeStr, monUnitID_1, monUnitID_2, monUnitID_3, monUnitID_10,
           monUnitID_11, monUnitID_12, clearRewardGroup, waitRewardGroup, turnChargeMana, maxWave)
};

// A floor of a boss dungeon.
struct PersonalBossInfo {
    std::int32_t groupID = 0;
    std::int32_t floor = 0;
    std::int32_t BossID = 0;
    std::int32_t dungeonID = 0;
    std::int32_t ObjectDataID_2 = 0;
    std::int32_t BackgroundIMG_2 = 0;
    std::int32_t ObjectDataID_3 = -1;
    std::int32_t BackgroundIMG_3 = -1;
    std::int32_t maxWave = 0;
    std::int32_t partyCount = 0;
    std::int32_t CostType1 = 0;
    std::int32_t CostType2 = 0;
    std::int32_t Costvalue = 0;
    std::int32_t turnChargeMana = 2;

    FIELDS(groupID, floor, BossID, dungeonID, ObjectDataID_2, BackgroundIMG_2, ObjectDataID_3, BackgroundIMG_3, maxWave,
           partyCount, CostType1, CostType2, Costvalue, turnChargeMana)

    // The cost of entering.
    Ref<BRResourceInfo> ToCostBRResource() const;
};

// A stage of a training tower.
struct TrainingTowerInfo {
    std::int32_t dungeon_ID = 0;
    std::int32_t TrainingTowerGroup = 0;
    std::int32_t Stage_index = 0;
    std::int32_t CheckPoint = 0;
    std::int32_t UnitPieceRewardCount = 0;
    std::int32_t NextDungeonID = 0;
    std::int32_t UseTicketCount = 0;

    FIELDS(dungeon_ID, TrainingTowerGroup, Stage_index, CheckPoint, UnitPieceRewardCount, NextDungeonID, UseTicketCount)
};

// A stage of a hero's own dungeon.
struct HeroDungeonInfo {
    std::int32_t dungeon_ID = 0;
    std::int32_t UnitID = 0;
    std::int32_t modeID = 0;
    std::int32_t stage_index = 0;
    std::int32_t storyID = 0;
    std::int32_t preDungeonID = 0;
    std::int32_t ObjectDataID = 0;
    std::int32_t subtitleID = 0;

    FIELDS(dungeon_ID, UnitID, modeID, stage_index, storyID, preDungeonID, ObjectDataID, subtitleID)
};

// A passive that a hero has in a hero dungeon.
struct HerodungeonBuff {
    std::int32_t dungeon_ID = 0;
    std::int32_t unitID = 0;
    std::int32_t passiveID = 0;
    std::int32_t unitCondition = 0;

    FIELDS(dungeon_ID, unitID, passiveID, unitCondition)
};

// One of the conditions that open a hero dungeon.
struct HerodungeonOpenSpec {
    std::int32_t dungeon_ID = 0;
    std::int32_t open_type = 0;
    std::int32_t value1 = 0;
    std::int32_t value2 = 0;
    std::int32_t value3 = 0;
    std::int32_t lockDescript = 0;

    FIELDS(dungeon_ID, open_type, value1, value2, value3, lockDescript)
};

// A class that an alien dungeon weakens.
struct AlienDungeonDebuffInfo {
    std::int32_t DungeonID = 0;
    std::int32_t debuffClass = 0;
    std::int32_t stringNum = 0;

    FIELDS(DungeonID, debuffClass, stringNum)
};

// The reward groups of an alien dungeon.
struct AlienRewardInfo {
    std::int32_t DungeonID = -1;
    std::int32_t DetectRewardGroup = -1;
    std::int32_t ClearRewardGroup = -1;
    std::int32_t Rank_1_RewardGroup = -1;
    std::int32_t Rank_2_RewardGroup = -1;
    std::int32_t Rank_3_RewardGroup = -1;
    std::int32_t Rank_4_RewardGroup = -1;
    std::int32_t Rank_5_RewardGroup = -1;
    std::int32_t Rank_6_RewardGroup = -1;
    std::int32_t Rank_7_RewardGroup = -1;
    std::int32_t Rank_8_RewardGroup = -1;
    std::int32_t Rank_9_RewardGroup = -1;
    std::int32_t Rank_10_RewardGroup = -1;

    FIELDS(DungeonID, DetectRewardGroup, ClearRewardGroup, Rank_1_RewardGroup, Rank_2_RewardGroup, Rank_3_RewardGroup,
           Rank_4_RewardGroup, Rank_5_RewardGroup, Rank_6_RewardGroup, Rank_7_RewardGroup, Rank_8_RewardGroup, Rank_9_RewardGroup,
           Rank_10_RewardGroup)
};

// The reward groups of a world alien for a range of ranks.
struct AlienWorldRewardInfo {
    std::int32_t DungeonID = -1;
    std::int32_t MinRank = -1;
    std::int32_t MaxRank = -1;
    std::int32_t Reward_Group = -1;
    std::int32_t ClearRewardGroup = -1;
    std::int32_t FailRewardGroup = -1;

    FIELDS(DungeonID, MinRank, MaxRank, Reward_Group, ClearRewardGroup, FailRewardGroup)
};

// The name of a story floor, and the alien that can be found on it.
struct FloorNameInfo {
    std::int32_t floor = 1;
    std::int32_t floorname = 2001;
    std::int32_t DetectMonsterID = 2000001;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = -1;
    std::int32_t ResourceVal1 = 2000;
    std::int32_t AlienMonRewardGroup = 1;
    std::int32_t AlienDetectRatio = 1;
    std::int32_t storySeason = -1;

    FIELDS(floor, floorname, DetectMonsterID, ResourceType1, ResourceType2, ResourceVal1, AlienMonRewardGroup, AlienDetectRatio,
           storySeason)
};

// Where a player's hero stands in a world raid.
struct WorldRaidPositionInfo {
    std::int32_t partyCount = 0;
    std::int32_t userSlot = 0;
    std::int32_t heroIndex = 0;
    std::int32_t position = 0;

    FIELDS(partyCount, userSlot, heroIndex, position)
};

// A hero of the team that the tutorial lends to the player.
struct TutorialAITeamInfo {
    std::int32_t AIIndex = 0;
    std::int32_t TeamIndex = 0;
    std::int32_t SlotID = 0;
    std::int32_t UnitID = 0;
    std::int32_t UnitLevel = 0;
    std::int32_t UnitGrade = 0;
    std::int32_t UnitTier = 0;
    std::int32_t SkillID = 0;
    std::int32_t EquipID_1 = 0;
    std::int32_t EquipID_2 = 0;
    std::int32_t EquipID_3 = 0;
    std::int32_t EquipID_4 = 0;

    FIELDS(AIIndex, TeamIndex, SlotID, UnitID, UnitLevel, UnitGrade, UnitTier, SkillID, EquipID_1, EquipID_2, EquipID_3,
           EquipID_4)
};

// Which heroes may stand in a slot of a party.
struct SlotLimitInfo {
    std::int32_t ID = 0;
    std::int32_t SlotID = 0;
    std::int32_t SlotType = 0;
    std::int32_t SlotVal1 = 0;
    std::int32_t SlotVal2 = 0;
    std::int32_t SlotVal3 = 0;
    std::int32_t SlotVal4 = 0;
    std::int32_t SlotVal5 = 0;
    std::int32_t slotUseGrade = 0;
    std::int32_t slotUseAwake1 = 0;
    std::int32_t slotUseAwake2 = 0;
    std::int32_t slotUseAwake3 = 0;

    FIELDS(ID, SlotID, SlotType, SlotVal1, SlotVal2, SlotVal3, SlotVal4, SlotVal5, slotUseGrade, slotUseAwake1, slotUseAwake2,
           slotUseAwake3)
};
