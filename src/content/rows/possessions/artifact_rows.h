#pragma once

#include "base/type3_key.h"
#include "content/rows/possessions/item_info.h"
#include "engine/core/fields.h"

struct BRResourceInfo;

// An artifact.
struct ArtifactListTable {
    std::int32_t artifactID = 0;
    std::int32_t itemType = 0;
    std::int32_t artifactGrade = 0;
    std::int32_t stat_Type = 0;
    float stat_Effect = 0;
    std::int32_t UniqueRandEffectGroupID = 0;
    std::int32_t InitRandStatCount = 0;
    std::int32_t FixRandStatGroup = 0;
    std::int32_t RandStatGroupID = 0;
    std::int32_t setID = 0;
    std::int32_t IsNew = 0;
    std::int32_t viewIMG = 0;
    std::int32_t DuplicateEquip = -1;

    FIELDS(artifactID, itemType, artifactGrade, stat_Type, stat_Effect, UniqueRandEffectGroupID, InitRandStatCount,
           FixRandStatGroup, RandStatGroupID, setID, IsNew, viewIMG, DuplicateEquip)
};

// One level of the artifacts of a grade and kind. `GradeUpEXP` leaves it, and is -1 at the top.
struct ArtifactEnhanceTable {
    std::int32_t Grade = 0;
    std::int32_t Enhance = 0;
    std::int32_t itemType = 0;
    std::int32_t GradeUpEXP = 0;
    std::int32_t materialEXP = 0;
    std::int32_t costGold = 0;
    std::int32_t sellGold = 0;

    FIELDS(Grade, Enhance, itemType, GradeUpEXP, materialEXP, costGold, sellGold)

    Type3Key Key() const { return {Grade, Enhance, itemType}; }
};

// What enhancing adds to an artifact's main stat.
struct ArtifactBaseStatAdd {
    std::int32_t Grade = 0;
    std::int32_t Enhance = 0;
    std::int32_t Stat_Type = 0;
    float Stat_Effect = 0;

    FIELDS(Grade, Enhance, Stat_Type, Stat_Effect)

    Type3Key Key() const { return {Grade, Enhance, Stat_Type}; }
};

// A stat that an artifact can draw as an option.
struct ArtifactRandStatSelect {
    std::int32_t RandStatGroupID = 0;
    std::int32_t Stat_Type = 0;
    std::int32_t FixStatFlag = 0;
    std::int32_t Frequency = 0;

    FIELDS(RandStatGroupID, Stat_Type, FixStatFlag, Frequency)

    Type3Key Key() const { return {RandStatGroupID, Stat_Type, -1}; }
};

// The ranges from which an option's value is drawn.
struct ArtifactRandStatAdd {
    std::int32_t Grade = 0;
    std::int32_t Stat_Type = 0;
    float Base_Min = 0;
    float Base_Max = 0;
    float Add_Min = 0;
    float Add_Max = 0;
    float New_Base_Min = 0;
    float New_Base_Max = 0;
    float New_Add_Min = 0;
    float New_Add_Max = 0;

    FIELDS(Grade, Stat_Type, Base_Min, Base_Max, Add_Min, Add_Max, New_Base_Min, New_Base_Max, New_Add_Min, New_Add_Max)

    Type3Key Key() const { return {Grade, Stat_Type, -1}; }
};

// The bonus that an artifact gives only to heroes who meet a condition.
struct ArtifactUniqueEffect {
    std::int32_t UniqueRandEffectID = 0;
    std::int32_t Enhance = 0;
    std::int32_t Unique_Type = 0;
    std::int32_t Unique_Value = 0;
    std::int32_t stat_Type = 0;
    float stat_Effect = 0;

    FIELDS(UniqueRandEffectID, Enhance, Unique_Type, Unique_Value, stat_Type, stat_Effect)

    Type3Key Key() const { return {UniqueRandEffectID, Enhance, -1}; }
    std::vector<StatEffect> GetStatList() const;
};

// What one level of an option costs.
struct ArtifactOptionEnhanceInfo {
    std::int32_t Grade = 0;
    std::int32_t StatType = 0;
    std::int32_t Level = 0;
    std::int32_t Cost_1_ResourceType1 = 0;
    std::int32_t Cost_1_ResourceType2 = 0;
    std::int32_t Cost_1_ResourceVal1 = 0;
    std::int32_t Cost_2_ResourceType1 = 0;
    std::int32_t Cost_2_ResourceType2 = 0;
    std::int32_t Cost_2_ResourceVal1 = 0;

    FIELDS(Grade, StatType, Level, Cost_1_ResourceType1, Cost_1_ResourceType2, Cost_1_ResourceVal1, Cost_2_ResourceType1,
           Cost_2_ResourceType2, Cost_2_ResourceVal1)

    Type3Key Key() const { return {Grade, StatType, Level}; }
};

// How often the options of an artifact can be enhanced.
struct ArtifactOptionEnhanceMax {
    std::int32_t Grade = 0;
    std::int32_t Max = 0;

    FIELDS(Grade, Max)
};

// What one level adds to an option.
struct ArtifactOptionEnhanceStat {
    std::int32_t Grade = 0;
    std::int32_t StatType = 0;
    float StatValue = 0;

    FIELDS(Grade, StatType, StatValue)

    Type3Key Key() const { return {Grade, StatType, -1}; }
};

// What making an artifact from an item costs.
struct ArtifactCreateTable {
    std::int32_t artifactCreateGroup = 0;
    std::int32_t Cost_ResourceType_1 = 0;
    std::int32_t Cost_ResourceType_2 = 0;
    std::int32_t Cost_ResourceVal_1 = 0;

    FIELDS(artifactCreateGroup, Cost_ResourceType_1, Cost_ResourceType_2, Cost_ResourceVal_1)
};

// An option that an artifact always has.
struct ArtifactFixRandStatGroup {
    std::int32_t FixRandStatGroup = 0;
    std::int32_t Index = 0;
    std::int32_t StatType = 0;
    float Base_Min = 0;
    float Base_Max = 0;

    FIELDS(FixRandStatGroup, Index, StatType, Base_Min, Base_Max)

    Type3Key Key() const { return {FixRandStatGroup, Index, -1}; }
};

// The recipe of an artifact made from boss materials.
struct ArtifactBossCreate {
    std::int32_t CreateGroup = 0;
    std::int32_t BossType = 0;
    std::int32_t ArtifactName = 0;
    std::int32_t Grade = 0;
    std::int32_t ViewIMG = 0;
    std::int32_t Material_1_Type1 = 0;
    std::int32_t Material_1_Type2 = 0;
    std::int32_t Material_1_Val1 = 0;
    std::int32_t Material_2_Type1 = 0;
    std::int32_t Material_2_Type2 = 0;
    std::int32_t Material_2_Val1 = 0;
    std::int32_t Material_3_Type1 = 0;
    std::int32_t Material_3_Type2 = 0;
    std::int32_t Material_3_Val1 = 0;
    std::int32_t Gold = 0;
    std::int32_t ResultGroup = 0;
    std::int32_t ResultID = 0;

    FIELDS(CreateGroup, BossType, ArtifactName, Grade, ViewIMG, Material_1_Type1, Material_1_Type2, Material_1_Val1,
           Material_2_Type1, Material_2_Type2, Material_2_Val1, Material_3_Type1, Material_3_Type2, Material_3_Val1, Gold,
           ResultGroup, ResultID)

    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// The recipe of a hero's own artifact.
struct ArtifactUniqueCreateInfo {
    std::int32_t artifactID = 0;
    std::int32_t UnitID = 0;
    std::int32_t Cost_Atrifact_Grade = 0;
    std::int32_t Gold = 0;
    std::int32_t Cost_1_ResourceType1 = 0;
    std::int32_t Cost_1_ResourceType2 = 0;
    std::int32_t Cost_1_ResourceVal1 = 0;
    std::int32_t Cost_2_ResourceType1 = 0;
    std::int32_t Cost_2_ResourceType2 = 0;
    std::int32_t Cost_2_ResourceVal1 = 0;

    FIELDS(artifactID, UnitID, Cost_Atrifact_Grade, Gold, Cost_1_ResourceType1, Cost_1_ResourceType2, Cost_1_ResourceVal1,
           Cost_2_ResourceType1, Cost_2_ResourceType2, Cost_2_ResourceVal1)
};
