#pragma once

#include "base/records/account/br_resource_info.h"
#include "base/type3_key.h"
#include "content/rows/possessions/item_info.h"
#include "engine/core/fields.h"

// A scene card.
struct SceneCardInfo {
    std::int32_t itemID = 0;
    std::int32_t itemType = 0;
    std::int32_t startGrade = 0;
    std::int32_t equipConditionType = 0;
    std::int32_t equipConditionValue = 0;
    std::int32_t slotCondition = 0;
    std::int32_t imageNum = 0;
    std::int32_t name = 0;
    std::int32_t desc = 0;
    std::int32_t setID = 0;
    std::int32_t maxLevel = 0;
    std::int32_t maxSkillLevel = 0;
    std::int32_t baseMaterialValue = 0;

    FIELDS(itemID, itemType, startGrade, equipConditionType, equipConditionValue, slotCondition, imageNum, name, desc, setID,
           maxLevel, maxSkillLevel, baseMaterialValue)
};

// One level of the cards of a grade.
struct SceneCardLevelInfo {
    std::int32_t grade = 0;
    std::int32_t level = 0;
    std::int32_t enchantExp = 0;
    std::int32_t materialExp = 0;
    std::int32_t gold = 0;
    std::int32_t SellGold = 0;

    FIELDS(grade, level, enchantExp, materialExp, gold, SellGold)

    Type3Key Key() const { return {grade, level, -1}; }
};

// A card's skill at one skill grade.
struct SceneCardSkill {
    std::int32_t itemID = 0;
    std::int32_t skillGrade = 0;
    std::int32_t skillType = 0;
    std::int32_t skillID = 0;
    std::int32_t effectStringGreen = 0;

    FIELDS(itemID, skillGrade, skillType, skillID, effectStringGreen)

    Type3Key Key() const { return {itemID, skillGrade, -1}; }
};

// One of a card's stats at one level.
struct SceneCardStat {
    std::int32_t itemID = 0;
    std::int32_t level = 0;
    std::int32_t stat_Type = 0;
    float stat_Effect = 0;
    float golden_stat_Effect = 0;

    FIELDS(itemID, level, stat_Type, stat_Effect, golden_stat_Effect)

    Type3Key Key() const { return {itemID, level, stat_Type}; }
    std::vector<StatEffect> GetStatList(bool goldenCard) const;
};

// What making a card costs, and the chance of each grade.
struct SceneCardCreateCost {
    std::int32_t CreateLv = 1;
    std::int32_t UnitPieceCount = -1;
    std::int32_t Cost_ResourceType_1 = -1;
    std::int32_t Cost_ResourceType_2 = -1;
    std::int32_t Cost_ResourceVal_1 = 0;
    float Grade_1_Percent = 0;
    float Grade_2_Percent = 0;
    float Grade_3_Percent = 0;
    float Grade_4_Percent = 0;
    float Grade_5_Percent = 0;

    FIELDS(CreateLv, UnitPieceCount, Cost_ResourceType_1, Cost_ResourceType_2, Cost_ResourceVal_1, Grade_1_Percent,
           Grade_2_Percent, Grade_3_Percent, Grade_4_Percent, Grade_5_Percent)

    Ref<BRResourceInfo> ToCost() const;
};

// A slot in which cards are made, and what opens it.
struct SceneCardCreateSlot {
    std::int32_t SlotID = -1;
    std::int32_t OpenType = -1;
    std::int32_t OpenVal = -1;
    std::int32_t OpenCost_Type1 = -1;
    std::int32_t OpenCost_Type2 = -1;
    std::int32_t OpenCost_Val1 = -1;

    FIELDS(SlotID, OpenType, OpenVal, OpenCost_Type1, OpenCost_Type2, OpenCost_Val1)

    Ref<BRResourceInfo> ToOpenCost() const;
};

// The card that a hero's pieces favour.
struct SceneCardCreateUnitBonus {
    std::int32_t itemID = 0;
    std::int32_t UnitID = 0;
    std::int32_t Grade = 0;
    std::int32_t Fixed_Reward = 0;

    FIELDS(itemID, UnitID, Grade, Fixed_Reward)

    Type3Key Key() const { return {UnitID, Grade, -1}; }
};

// One of the costs of an offer of the card trade event.
struct SceneCardEventCreate {
    std::int32_t EventCreateID = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceVal1 = 0;

    FIELDS(EventCreateID, ResourceType1, ResourceType2, ResourceVal1)
};

// What an offer of the card trade event gives.
struct SceneCardEventResult {
    std::int32_t EventCreateID = 0;
    std::int32_t ResultType1 = 0;
    std::int32_t ResultType2 = 0;
    std::int32_t ResultVal1 = 0;

    FIELDS(EventCreateID, ResultType1, ResultType2, ResultVal1)
};

// An offer of the card trade event, put together from the two rows above.
struct SceneCardEventInfo {
    std::int32_t eventCreateID = 0;
    std::int32_t maxBuyCount = 0;
    std::vector<Ref<BRResourceInfo>> cost;
    Ref<BRResourceInfo> result;

    FIELDS(eventCreateID, maxBuyCount, cost, result)
};

// One of the cards in a card pack.
struct sceneCardPack {
    std::int32_t PackID = 0;
    std::int32_t RewardResourceType1 = 0;
    std::int32_t RewardResourceType2 = 0;
    std::int32_t RewardResourceType3 = 0;
    std::int32_t RewardResourceVal1 = 0;
    std::int32_t Frequency = 0;

    FIELDS(PackID, RewardResourceType1, RewardResourceType2, RewardResourceType3, RewardResourceVal1, Frequency)
};
