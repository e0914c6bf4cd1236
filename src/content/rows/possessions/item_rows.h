#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "content/rows/possessions/item_info.h"
#include "engine/core/fields.h"

// The bonuses that a row's (type, effect) columns name; a type of -1 marks an empty pair.
std::vector<StatEffect> FilledStats(std::initializer_list<std::pair<std::int32_t, float>> columns);

// Name and kind of an item of any kind.
struct ItemDef {
    std::int32_t itemID = 0;
    std::int32_t nameID = 0;
    std::int32_t itemType = 0;

    FIELDS(itemID, nameID, itemType)
};

// A piece of equipment: its stats, and the step to its next grade.
struct ItemInfoTable {
    std::int32_t itemID = 0;
    std::int32_t itemType = 0;
    std::int32_t itemGrade = 0;
    std::int32_t viewIMG = 0;
    std::int32_t viewColor = 0;
    std::int32_t viewStar = 0;
    std::int32_t artifactCreateGroup = 0;
    std::int32_t StartItemID = 0;
    std::int32_t stat_Type_1 = 0;
    float stat_Effect_1 = 0;
    std::int32_t stat_Type_2 = 0;
    float stat_Effect_2 = 0;
    std::int32_t stat_Type_3 = 0;
    float stat_Effect_3 = 0;
    std::int32_t UniqueStat = 0;
    std::int32_t setID = 0;
    std::int32_t req_itemID = 0;
    std::int32_t req_itemCount = 0;
    std::int32_t gradeUp_gold = 0;
    std::int32_t gradeUp_Diamond = 0;
    std::int32_t ResourceType_1 = 0;
    std::int32_t ResourceType_2 = 0;
    std::int32_t ResourceVal_1 = 0;
    std::int32_t result_itemID = 0;
    std::int32_t SuccessRatio = 0;
    std::int32_t FusionCount = 0;
    std::int32_t lookSkinID = -1;
    std::int32_t lookUnitID = -1;

    FIELDS(itemID, itemType, itemGrade, viewIMG, viewColor, viewStar, artifactCreateGroup, StartItemID, stat_Type_1,
           stat_Effect_1, stat_Type_2, stat_Effect_2, stat_Type_3, stat_Effect_3, UniqueStat, setID, req_itemID, req_itemCount,
           gradeUp_gold, gradeUp_Diamond, ResourceType_1, ResourceType_2, ResourceVal_1, result_itemID, SuccessRatio, FusionCount,
           lookSkinID, lookUnitID)
};

// Bonuses that an item gives only to heroes who meet a condition.
struct ItemUniqueEffectInfoTable {
    std::int32_t UniqueEffectID = 0;
    std::int32_t UniqueNameID = 0;
    std::int32_t Unique_Type = 0;
    std::int32_t Unique_Value = 0;
    std::int32_t stat_Type_1 = 0;
    float stat_Effect_1 = 0;
    std::int32_t stat_Type_2 = 0;
    float stat_Effect_2 = 0;
    std::int32_t stat_Type_3 = 0;
    float stat_Effect_3 = 0;

    FIELDS(UniqueEffectID, UniqueNameID, Unique_Type, Unique_Value, stat_Type_1, stat_Effect_1, stat_Type_2, stat_Effect_2,
           stat_Type_3, stat_Effect_3)

    Ref<ItemUniqueEffectInfoTable> CopyInfo() const;
    std::vector<StatEffect> GetStatList() const;
};

// One of the things that a select box offers.
struct ItemSelectBox {
    std::int32_t SelectBoxID = 0;
    std::int32_t RewardCount = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceValue = 0;

    FIELDS(SelectBoxID, RewardCount, ResourceType1, ResourceType2, ResourceValue)
};

// What opens an equipment slot.
struct ItemSlotOpenState {
    std::int32_t itemType = 0;
    std::int32_t openType = 0;
    std::int32_t openValue = 0;
    std::int32_t desc = 0;

    FIELDS(itemType, openType, openValue, desc)
};

// A bonus for wearing a number of pieces of a set.
struct StatSetEffect {
    std::int32_t setID = 0;
    std::int32_t req_Count = 0;
    std::int32_t stat_Type = 0;
    float stat_Effect = 0;

    FIELDS(setID, req_Count, stat_Type, stat_Effect)
};

// A bonus of a set as the screens write it.
struct SetEffectText {
    std::string name;
    std::string value;
    std::string condition;
};

// A set, with its bonuses in table order.
struct SetEffectInfo {
    std::int32_t setID = 0;
    std::int32_t setNameID = 0;
    std::int32_t setType = 0;
    std::int32_t setIcon = -1;
    std::vector<Ref<StatSetEffect>> setEffect;

    FIELDS(setID, setNameID, setType, setIcon, setEffect)

    // The bonuses for that many worn pieces.
    std::vector<StatEffect> GetStatList(std::int32_t reqCnt) const;

    // A line for each bonus; grey where it needs more pieces than that.
    std::vector<SetEffectText> GetStatStringList(std::int32_t reqCnt) const;
};

// A rune.
struct RuneInfo {
    std::int32_t runeID = 0;
    std::int32_t viewColor = 0;
    std::int32_t viewStar = 0;
    std::int32_t gradeUpTableID = 0;
    std::int32_t fixGradeUpRuneID = 0;
    std::int32_t changeTableID = 0;
    std::int32_t stat_Type_1 = 0;
    float stat_Effect_1 = 0;
    std::int32_t stat_Type_2 = 0;
    float stat_Effect_2 = 0;
    std::int32_t stat_Type_3 = 0;
    float stat_Effect_3 = 0;

    FIELDS(runeID, viewColor, viewStar, gradeUpTableID, fixGradeUpRuneID, changeTableID, stat_Type_1, stat_Effect_1, stat_Type_2,
           stat_Effect_2, stat_Type_3, stat_Effect_3)
};

// What upgrading or changing a rune costs, and what comes of it.
struct RuneGradeUpTable {
    std::int32_t gradeupid = 0;
    std::int32_t gold = 0;
    std::int32_t runeUp_Material = 0;
    std::int32_t fix_diamond = 0;
    std::int32_t resultID = 0;

    FIELDS(gradeupid, gold, runeUp_Material, fix_diamond, resultID)
};

// A rune with a name of its own. No table has this shape at present.
struct ItemCristalInfoTable {
    std::int32_t runeID = 0;
    std::int32_t nameID = 0;
    std::int32_t viewColor = 0;
    std::int32_t viewStar = 0;
    std::int32_t gradeUpTableID = 0;
    std::int32_t fixGradeUpRuneID = 0;
    std::int32_t changeTableID = 0;
    std::int32_t stat_Type_1 = 0;
    float stat_Effect_1 = 0;
    std::int32_t stat_Type_2 = 0;
    float stat_Effect_2 = 0;
    std::int32_t stat_Type_3 = 0;
    float stat_Effect_3 = 0;

    FIELDS(runeID, nameID, viewColor, viewStar, gradeUpTableID, fixGradeUpRuneID, changeTableID, stat_Type_1, stat_Effect_1,
           stat_Type_2, stat_Effect_2, stat_Type_3, stat_Effect_3)
};
