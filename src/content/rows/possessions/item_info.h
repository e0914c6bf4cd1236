/*
 * Keeps one item's merged record, with its stat bonuses as lists instead of numbered columns. A
 * record can be built up from several sources in turn: the merge methods replace the plain fields,
 * while `SetInfo` also lets the lists grow. The last source applied therefore decides the plain
 * fields, `itemID` included, and applying the same source twice lists its bonuses twice.
 */
#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "engine/core/fields.h"

// Only declared, because item_rows.h, which defines it, itself includes this header for
// `StatEffect`.
struct ItemUniqueEffectInfoTable;

// One stat bonus of an item.
struct StatEffect {
    // Starts at the enum's zero value, not at the -1 that marks an empty column pair;
    // `FilledStats` drops those pairs before a `StatEffect` is made.
    EUnitItemAbilityType stat_Type{};
    float stat_Effect = 0;

    FIELDS(stat_Type, stat_Effect)
};

// All that the tables say of one item, whatever its kind.
struct ItemInfo {
    std::int32_t itemID = 0;
    std::int32_t nameID = 0;
    // The row structs hold the kind as a plain integer, so filling this from one takes a cast.
    EItemType itemType{};
    std::int32_t viewIMG = 0;
    std::int32_t viewColor = 0;
    std::int32_t viewStar = 0;
    std::int32_t viewTier = 0;
    std::int32_t result_itemID = 0;
    // Entries of the same type are not added up: two bonuses here and three in the source leave
    // five after `SetInfo`, the earlier ones first.
    std::vector<StatEffect> statEffect;
    // `SetInfo` calls `CopyInfo` through each entry of its source, so those entries must not be
    // null.
    std::vector<Ref<ItemUniqueEffectInfoTable>> UniqueStatEffect;
    std::int32_t UniqueEffectID = 0;
    std::int32_t itemGrade = 0;
    std::int32_t setID = 0;
    std::int32_t req_itemID = 0;
    std::int32_t req_itemCount = 0;
    std::int32_t gradeUp_gold = 0;
    std::int32_t gradeUp_Diamond = 0;
    std::int32_t ResourceType_1 = 0;
    std::int32_t ResourceType_2 = 0;
    std::int32_t ResourceVal_1 = 0;
    std::int32_t StartItemID = 0;
    std::int32_t UniqueRandEffectGroupID = 0;
    std::int32_t InitRandStatCount = 0;
    std::int32_t RandStatGroupID = 0;
    std::int32_t artifactCreateID = 0;
    // Both merges keep the receiver's value, so it has to be set on this record directly.
    std::int32_t FixRandStatGroup = 0;
    std::int32_t IsNew = 0;
    // A merge never brings this in from the source either; it stays -1 until set here.
    std::int32_t DuplicateEquipGroup = -1;
    std::int32_t gradeUpTableID = 0;
    std::int32_t TierUpID = 0;
    std::int32_t fixGradeUpRuneID = 0;
    std::int32_t changeTableID = 0;
    std::int32_t equipConditionType = 0;
    std::int32_t equipConditionValue = 0;
    std::int32_t desc = 0;
    std::int32_t maxLevel = 0;
    std::int32_t maxSkillLevel = 0;
    std::int32_t baseMaterialValue = 0;
    std::int32_t slotCondition = -1;
    std::int32_t SuccessRatio = 0;
    std::int32_t FusionCount = 0;
    std::int32_t lookSkinID = -1;
    std::int32_t lookUnitID = -1;

    FIELDS(itemID, nameID, itemType, viewIMG, viewColor, viewStar, viewTier, result_itemID, statEffect, UniqueStatEffect,
           UniqueEffectID, itemGrade, setID, req_itemID, req_itemCount, gradeUp_gold, gradeUp_Diamond, ResourceType_1,
           ResourceType_2, ResourceVal_1, StartItemID, UniqueRandEffectGroupID, InitRandStatCount, RandStatGroupID,
           artifactCreateID, FixRandStatGroup, IsNew, DuplicateEquipGroup, gradeUpTableID, TierUpID, fixGradeUpRuneID,
           changeTableID, equipConditionType, equipConditionValue, desc, maxLevel, maxSkillLevel, baseMaterialValue,
           slotCondition, SuccessRatio, FusionCount, lookSkinID, lookUnitID)

    // Takes over all but the two stat lists, `FixRandStatGroup` and `DuplicateEquipGroup`.
    void SetInfoNotStatEffect(const ItemInfo& source);

    // The same, and appends copies of the source's stats to its own.
    void SetInfo(const ItemInfo& source);
};
