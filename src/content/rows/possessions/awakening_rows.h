#pragma once

#include "base/enums/heroes/e_unit_ability_type.h"
#include "base/enums/heroes/role_stat_point_type.h"
#include "base/type3_key.h"
#include "engine/core/fields.h"

struct BRResourceInfo;
struct BRUnitInfo;

// One stat bonus of a hero.
struct UnitStatEffect {
    EUnitAbilityType stat_Type{};
    float stat_Effect = 0;

    FIELDS(stat_Type, stat_Effect)
};

// A node of a hero's awakening tree.
struct UnitAwakenPartsInfo {
    std::int32_t unitID = 0;
    std::int32_t partsInfoID = 0;
    std::int32_t radioBoxGroup = 0;
    std::int32_t title = 0;
    std::int32_t desc = 0;
    std::int32_t popUpBox = 0;
    std::int32_t unitSkillType = 0;
    std::int32_t skillID = 0;
    std::int32_t skillSlotType = 0;
    std::int32_t skilllevel = 0;
    std::int32_t addTier = 0;
    std::int32_t FamePoint = 0;
    std::int32_t checkConditionRoleStat = 0;

    FIELDS(unitID, partsInfoID, radioBoxGroup, title, desc, popUpBox, unitSkillType, skillID, skillSlotType, skilllevel, addTier,
           FamePoint, checkConditionRoleStat)

    Type3Key Key() const { return {unitID, partsInfoID, -1}; }
};

// One of the conditions that open a node.
struct UnitAwakenOpenCondition {
    std::int32_t unitID = 0;
    std::int32_t partsInfoID = 0;
    std::int32_t awakenOpenType = 0;
    std::int32_t awakenOpenValue = 0;

    FIELDS(unitID, partsInfoID, awakenOpenType, awakenOpenValue)

    // What the value names: the least grade, or a node that must be learned.
    bool AsksForGrade() const { return awakenOpenType == 0; }
    bool AsksForNode() const { return awakenOpenType == 1; }

    // Whether the hero has the grade, or has opened the node, that the row asks for.
    bool CheckCondition(const BRUnitInfo& hero) const;
};

// One of the costs of opening a node.
struct UnitAwakenOpenCost {
    std::int32_t unitID = 0;
    std::int32_t partsInfoID = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceType3 = 0;
    std::int32_t resourceValue1 = 0;
    std::int32_t resourceValue2 = 0;
    std::int32_t resourceValue3 = 0;

    FIELDS(unitID, partsInfoID, resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3)

    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// One of the costs of switching between the nodes of a choice.
struct UnitAwakenSelectCost {
    std::int32_t unitID = 0;
    std::int32_t radioBoxGroup = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceType3 = 0;
    std::int32_t resourceValue1 = 0;
    std::int32_t resourceValue2 = 0;
    std::int32_t resourceValue3 = 0;

    FIELDS(unitID, radioBoxGroup, resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3)

    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// The reward for opening a node.
struct UnitAwakenBonusReward {
    std::int32_t unitID = 0;
    std::int32_t partsInfoID = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceValue1 = 0;

    FIELDS(unitID, partsInfoID, resourceType1, resourceType2, resourceValue1)

    Type3Key Key() const { return {unitID, partsInfoID, -1}; }
    Ref<BRResourceInfo> ToBRResource() const;
};

// A stat bonus of a node.
struct UnitAwakenBonusStat {
    std::int32_t unitID = 0;
    std::int32_t partsInfoID = 0;
    std::int32_t statType = 0;
    float statEffect = 0;

    FIELDS(unitID, partsInfoID, statType, statEffect)

    Type3Key Key() const { return {unitID, partsInfoID, statType}; }
    std::vector<UnitStatEffect> GetStatList() const;
};

// The reward for a sum of active nodes and grade.
struct UnitAwakenReward {
    std::int32_t awakenRewardGroup = 0;
    std::int32_t rewardIndex = 0;
    std::int32_t conditionValue = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceType3 = 0;
    std::int32_t resourceValue1 = 0;
    std::int32_t resourceValue2 = 0;
    std::int32_t resourceValue3 = 0;

    FIELDS(awakenRewardGroup, rewardIndex, conditionValue, resourceType1, resourceType2, resourceType3, resourceValue1,
           resourceValue2, resourceValue3)

    Type3Key Key() const { return {awakenRewardGroup, rewardIndex, -1}; }

    // None when the row names no resource.
    Ref<BRResourceInfo> ToBRResource() const;
};

// A step of the role stats that awakening opens.
struct UnitAwakenRoleStat {
    std::int32_t awakenRoleStatID = 0;
    std::int32_t index = 0;
    std::int32_t desc = 0;
    std::int32_t desc2 = 0;
    std::int32_t checkOpenUnit = 0;
    std::int32_t openAwakenCnt = 0;
    std::int32_t roleStatPointType = 0;
    std::int32_t roleStatPoint = 0;

    FIELDS(awakenRoleStatID, index, desc, desc2, checkOpenUnit, openAwakenCnt, roleStatPointType, roleStatPoint)
};

// What one point of a role stat is worth.
struct UnitAwakenRoleStatInfo {
    std::int32_t roleStatPointType = 0;
    std::int32_t roleStatValue = 0;

    FIELDS(roleStatPointType, roleStatValue)
};

// The points that an account has bought of one role stat, and their worth.
struct AwakenRoleStatInfo {
    RoleStatPointType roleStatPointType{};
    std::int32_t roleStatPoint = 0;
    float roleStatValue = 0;

    FIELDS(roleStatPointType, roleStatPoint, roleStatValue)
};
