/*
 * Plain data rows about accessories, with no logic beyond the column list that each struct passes
 * to FIELDS. The rows refer to one another by number: a fusion goes from AccessoryData through
 * FusionResultGroup to the AccessoryFusionRatio rows, whose AccessoryID leads back to
 * AccessoryInfo. Numbers start at 0, so a default-built row holds zeros rather than -1.
 */
#pragma once

#include "engine/core/fields.h"

// An accessory.
struct AccessoryInfo {
    std::int32_t AccessoryID = 0;
    std::int32_t itemType = 0;
    std::int32_t Grade = 0;
    std::int32_t viewIMG = 0;
    std::int32_t DuplicateEquip = 0;
    std::int32_t StatCount = 0;
    std::int32_t RandStatGroupID = 0;

    FIELDS(AccessoryID, itemType, Grade, viewIMG, DuplicateEquip, StatCount, RandStatGroupID)
};

// Fusing and re-rolling the accessories of one grade and kind.
struct AccessoryData {
    std::int32_t Grade = 0;
    std::int32_t itemType = 0;
    std::int32_t FusionSuccessRatio = 0;
    // Several AccessoryFusionRatio rows can carry the same group, one for each result.
    std::int32_t FusionResultGroup = 0;
    // Type1, Type2 and Val1 together describe one resource.
    std::int32_t StatChangeCost_Type1 = 0;
    std::int32_t StatChangeCost_Type2 = 0;
    std::int32_t StatChangeCost_Val1 = 0;
    std::int32_t ResultRelayPoint = 0;
    // A second cost of the same shape, kept apart from the StatChangeCost columns.
    std::int32_t LockStatChangeCost_Type1 = 0;
    std::int32_t LockStatChangeCost_Type2 = 0;
    std::int32_t LockStatChangeCost_Val1 = 0;

    FIELDS(Grade, itemType, FusionSuccessRatio, FusionResultGroup, StatChangeCost_Type1, StatChangeCost_Type2,
           StatChangeCost_Val1, ResultRelayPoint, LockStatChangeCost_Type1, LockStatChangeCost_Type2, LockStatChangeCost_Val1)
};

// One of the results of a fusion.
struct AccessoryFusionRatio {
    std::int32_t FusionResultGroup = 0;
    std::int32_t AccessoryID = 0;
    std::int32_t Frequency = 0;

    FIELDS(FusionResultGroup, AccessoryID, Frequency)
};

// The range from which an accessory's stat is drawn.
struct AccessoryRandStatRange {
    std::int32_t Grade = 0;
    std::int32_t Stat_Type = 0;
    // The bounds are floats, unlike the integer columns around them.
    float Base_Min = 0;
    float Base_Max = 0;

    FIELDS(Grade, Stat_Type, Base_Min, Base_Max)
};

// An item that helps a fusion.
struct AccessorySupport {
    std::int32_t ItemID = 0;
    std::int32_t Type = 0;
    std::int32_t Value = 0;

    FIELDS(ItemID, Type, Value)
};

// A summon of accessories.
struct GachaAcceList {
    std::int32_t AcceGachaGroup = 0;
    std::int32_t GachaCount = 0;
    std::int32_t InstantSummon_ResourceType1 = 0;
    std::int32_t InstantSummon_ResourceType2 = 0;
    std::int32_t InstantSummon_ResourceVal1 = 0;
    std::int32_t AcceSummonGroup = 0;

    FIELDS(AcceGachaGroup, GachaCount, InstantSummon_ResourceType1, InstantSummon_ResourceType2, InstantSummon_ResourceVal1,
           AcceSummonGroup)
};
