#pragma once

#include "base/enums/heroes/e_grade.h"
#include "base/type3_key.h"
#include "content/rows/possessions/unit_info.h"
#include "engine/core/fields.h"
#include "engine/core/geometry.h"

struct BRResourceInfo;

// A group that heroes belong to, with its colour.
struct UnitGroupDef {
    std::int32_t GroupID = 0;
    std::int32_t NameID = 0;
    std::int32_t Color_R = 0;
    std::int32_t Color_G = 0;
    std::int32_t Color_B = 0;

    FIELDS(GroupID, NameID, Color_R, Color_G, Color_B)
};

// What reaching a level costs.
struct LevelUpInfo {
    std::int32_t Lv = 0;
    std::int32_t ResourceID_1 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t ResourceID_2 = 0;
    std::int32_t Val_2 = 0;

    FIELDS(Lv, ResourceID_1, Val_1, ResourceID_2, Val_2)
};

// The factors on the base stats at one level of a level table.
struct LevelUpStat {
    std::int32_t LevelStatTbl = 0;
    std::int32_t Level = 0;
    float atk = 0;
    float hp = 0;
    float armor = 0;
    float speed = 0;

    FIELDS(LevelStatTbl, Level, atk, hp, armor, speed)
};

// A tier of the heroes of one element: its level cap, and what reaching it takes.
struct TierUpInfo {
    std::int32_t Tier = 0;
    std::int32_t ElementID = 0;
    std::int32_t MaxLv = 0;
    std::int32_t ResourceID_1 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t ResourceID_2 = 0;
    std::int32_t Val_2 = 0;
    std::int32_t ResourceID_3 = 0;
    std::int32_t ResourceID_3_Type2 = 0;
    std::int32_t Val_3 = 0;
    std::int32_t AwakeCount = 0;
    std::int32_t UnitGrade = 0;

    FIELDS(Tier, ElementID, MaxLv, ResourceID_1, Val_1, ResourceID_2, Val_2, ResourceID_3, ResourceID_3_Type2, Val_3, AwakeCount,
           UnitGrade)
};

// The factors on the base stats at one tier.
struct TierUpStat {
    std::int32_t tier_Id = 0;
    float atk = 0;
    float hp = 0;
    float armor = 0;
    float speed = 0;

    FIELDS(tier_Id, atk, hp, armor, speed)
};

// The fame that a grade is worth.
struct GradeTable {
    std::int32_t Grade = 0;
    std::int32_t FamePoint = 0;

    FIELDS(Grade, FamePoint)
};

// One of the materials that raise a hero out of a grade.
struct GradeUpMaterial {
    std::int32_t unitID = 0;
    std::int32_t grade = 0;
    std::int32_t UISlotType = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceType3 = 0;
    std::int32_t ResourceVal1 = 0;

    FIELDS(unitID, grade, UISlotType, ResourceType1, ResourceType2, ResourceType3, ResourceVal1)
};

// One stat of a hero at one rareness.
struct UnitRarenessStatInfo {
    std::int32_t unitID = 0;
    std::int32_t rareness = 0;
    std::int32_t statType = 0;
    float statEffect = 0;

    FIELDS(unitID, rareness, statType, statEffect)

    Type3Key Key() const { return {unitID, rareness, statType}; }
};

// The step to a hero's next rareness.
struct UnitRarenessInfo {
    std::int32_t unitID = 0;
    std::int32_t currentRareness = 0;
    std::int32_t reqAwakenRoleStat = 0;
    std::int32_t resource_1_Type1 = 0;
    std::int32_t resource_1_Type2 = 0;
    std::int32_t resource_1_Value1 = 0;
    std::int32_t resource_2_Type1 = 0;
    std::int32_t resource_2_Type2 = 0;
    std::int32_t resource_2_Value1 = 0;
    std::int32_t resource_3_Type1 = 0;
    std::int32_t resource_3_Type2 = 0;
    std::int32_t resource_3_Value1 = 0;
    std::int32_t resource_4_Type1 = 0;
    std::int32_t resource_4_Type2 = 0;
    std::int32_t resource_4_Value1 = 0;
    std::int32_t resultRareness = 0;

    FIELDS(unitID, currentRareness, reqAwakenRoleStat, resource_1_Type1, resource_1_Type2, resource_1_Value1, resource_2_Type1,
           resource_2_Type2, resource_2_Value1, resource_3_Type1, resource_3_Type2, resource_3_Value1, resource_4_Type1,
           resource_4_Type2, resource_4_Value1, resultRareness)

    // The materials of the step.
    std::vector<Ref<BRResourceInfo>> GetResult() const;
};

// A skin of a hero, and the bonuses for owning it.
struct UnitSkinInfo {
    std::int32_t skinItemID = 0;
    std::int32_t equipUnitID = 0;
    std::int32_t unitSkinIndex = 0;
    std::int32_t skinImgID = 0;
    std::int32_t skinDetailID = 0;
    std::int32_t main_ElementID = 0;
    std::int32_t sub_ElementID = 0;
    std::int32_t collection_1_EffectType = 0;
    std::int32_t collection_1_EffectVal = 0;
    std::int32_t collection_2_EffectType = 0;
    std::int32_t collection_2_EffectVal = 0;
    std::int32_t collection_3_EffectType = 0;
    std::int32_t collection_3_EffectVal = 0;

    FIELDS(skinItemID, equipUnitID, unitSkinIndex, skinImgID, skinDetailID, main_ElementID, sub_ElementID,
           collection_1_EffectType, collection_1_EffectVal, collection_2_EffectType, collection_2_EffectVal,
           collection_3_EffectType, collection_3_EffectVal)
};

// Marks a hero whose field model has more than one skeleton skin.
struct SkinTypeData {
    std::int32_t UnitID = 0;
    std::int32_t SkinType = 0;

    FIELDS(UnitID, SkinType)
};

// How many pieces make a hero.
struct UnitPieceSummonInfo {
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t Count = 0;
    std::int32_t ResultUnitID = 0;

    FIELDS(ResourceType1, ResourceType2, Count, ResultUnitID)
};

// What a hero piece of one rareness gives when it is broken up.
struct DecompPieceReturnInfo {
    std::int32_t Rareness = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceVal1 = 0;

    FIELDS(Rareness, ResourceType1, ResourceType2, ResourceVal1)
};

// What a released hero gives back for its grade.
struct RemoveGradeReturnInfo {
    std::int32_t Grade = 0;
    std::int32_t ElementID = 0;
    std::int32_t Resource1_Type1 = 0;
    std::int32_t Resource1_Type2 = 0;
    std::int32_t Resource1_Val1 = 0;
    std::int32_t Resource2_Type1 = 0;
    std::int32_t Resource2_Type2 = 0;
    std::int32_t Resource2_Val1 = 0;

    FIELDS(Grade, ElementID, Resource1_Type1, Resource1_Type2, Resource1_Val1, Resource2_Type1, Resource2_Type2, Resource2_Val1)

    Type3Key Key() const { return {Grade, ElementID, -1}; }
    std::vector<Ref<BRResourceInfo>> GetResult() const;
};

// What a released hero gives back for its level.
struct RemoveLvUpReturnInfo {
    std::int32_t Lv = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceVal1 = 0;

    FIELDS(Lv, ResourceType1, ResourceVal1)
};

// What a released hero gives back for its tier.
struct RemoveTierReturnInfo {
    std::int32_t Tier = 0;
    std::int32_t ElementID = 0;
    std::int32_t Resource1_Type1 = 0;
    std::int32_t Resource1_Type2 = 0;
    std::int32_t Resource1_Val1 = 0;
    std::int32_t Resource2_Type1 = 0;
    std::int32_t Resource2_Type2 = 0;
    std::int32_t Resource2_Val1 = 0;

    FIELDS(Tier, ElementID, Resource1_Type1, Resource1_Type2, Resource1_Val1, Resource2_Type1, Resource2_Type2, Resource2_Val1)

    Type3Key Key() const { return {Tier, ElementID, -1}; }
    std::vector<Ref<BRResourceInfo>> GetResult() const;
};

// The name of a stat, and how its value is written.
struct StatDefInfo {
    std::int32_t StatType = 0;
    std::int32_t StrID = 0;
    std::int32_t ValueType = 0;

    FIELDS(StatType, StrID, ValueType)
};

// A picture that a player can choose for the profile.
struct ProfileInfo {
    std::int32_t profileID = 0;
    std::int32_t sdImageID = 0;
    std::int32_t detailID = 0;
    std::int32_t orderID = 0;

    FIELDS(profileID, sdImageID, detailID, orderID)
};

// A monster that the idle battle of a floor shows.
struct WaitStoryMonster {
    std::int32_t SeasonID = 0;
    std::int32_t Floor = 0;
    std::int32_t MonsterID = 0;

    FIELDS(SeasonID, Floor, MonsterID)
};

// The chain skills that a hero may use in the idle battle.
struct WaitStoryUnitSkillUse {
    std::int32_t UnitID = 0;
    std::int32_t ChainSkill_1 = 0;
    std::int32_t ChainSkill_2 = 0;
    std::int32_t ChainSkill_3 = 0;

    FIELDS(UnitID, ChainSkill_1, ChainSkill_2, ChainSkill_3)
};

// The picture of a grade.
struct UnitGradeImgInfo {
    EGrade Grade{};
    std::string Imgfile;
    float fillAmount = 0;

    FIELDS(Grade, Imgfile, fillAmount)
};

// Where health bars stand, and the pictures of the grades.
struct ObjectPositionSettingData {
    Vec3 posHPBar1;
    Vec3 posHPBar2;
    Vec3 posHPBar3;
    float speed = 1;
    std::vector<Ref<UnitGradeImgInfo>> gradeColor;

    FIELDS(posHPBar1, posHPBar2, posHPBar3, speed, gradeColor)
};
