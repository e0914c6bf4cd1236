#pragma once

#include "engine/core/fields.h"

struct BRResourceInfo;

// The skills that a hero begins with.
struct UnitBaseSkill {
    std::int32_t unitID = 0;
    std::int32_t skill_ID_1 = 0;
    std::int32_t skill_ID_2 = 0;
    std::int32_t skill_ID_3 = 0;
    std::int32_t specialSlot = 0;

    FIELDS(unitID, skill_ID_1, skill_ID_2, skill_ID_3, specialSlot)
};

// Name, description and icon of a passive skill.
struct SkillPassiveInfoTable {
    std::int32_t PassiveSkillID = 0;
    std::int32_t NameID = 0;
    std::int32_t DescID = 0;
    std::int32_t LvUpType = 0;
    std::int32_t IconID = 0;

    FIELDS(PassiveSkillID, NameID, DescID, LvUpType, IconID)
};

// Name, description and icon of an active skill.
struct SkillActiveInfoTable {
    std::int32_t ActiveSkillID = 0;
    std::int32_t NameID = 0;
    std::int32_t DescID = 0;
    std::int32_t IconID = 0;

    FIELDS(ActiveSkillID, NameID, DescID, IconID)
};

// A special skill, and the gauge that it needs.
struct SpecialSkillListInfo {
    std::int32_t SpecialSkillID = 0;
    std::int32_t SpecialSkillName = 0;
    std::int32_t SpecialSkillDesc = 0;
    std::int32_t SkillGauge = 0;
    std::int32_t ActiveSkillID = 0;
    std::int32_t IconID = 0;

    FIELDS(SpecialSkillID, SpecialSkillName, SpecialSkillDesc, SkillGauge, ActiveSkillID, IconID)
};

// What learning a special skill costs.
struct SpecialSkillLearnTableInfo {
    std::int32_t LearnTable = 0;
    std::int32_t Resource1_Type1 = 0;
    std::int32_t Resource1_Type2 = 0;
    std::int32_t Resource1_Val1 = 0;
    std::int32_t Resource2_Type1 = 0;
    std::int32_t Resource2_Type2 = 0;
    std::int32_t Resource2_Val1 = 0;
    std::int32_t Resource3_Type1 = 0;
    std::int32_t Resource3_Type2 = 0;
    std::int32_t Resource3_Val1 = 0;
    std::int32_t ResultSpecialSkill = 0;

    FIELDS(LearnTable, Resource1_Type1, Resource1_Type2, Resource1_Val1, Resource2_Type1, Resource2_Type2, Resource2_Val1,
           Resource3_Type1, Resource3_Type2, Resource3_Val1, ResultSpecialSkill)

    std::vector<Ref<BRResourceInfo>> GetLeanResource() const;
};

// What upgrading a special skill costs.
struct SpecialSkillGradeUpTableInfo {
    std::int32_t GradeUpTable = 0;
    std::int32_t Resource1_Type1 = 0;
    std::int32_t Resource1_Type2 = 0;
    std::int32_t Resource1_Val1 = 0;
    std::int32_t Resource2_Type1 = 0;
    std::int32_t Resource2_Type2 = 0;
    std::int32_t Resource2_Val1 = 0;
    std::int32_t Resource3_Type1 = 0;
    std::int32_t Resource3_Type2 = 0;
    std::int32_t Resource3_Val1 = 0;
    std::int32_t ResultSpecialSkill = 0;

    FIELDS(GradeUpTable, Resource1_Type1, Resource1_Type2, Resource1_Val1, Resource2_Type1, Resource2_Type2, Resource2_Val1,
           Resource3_Type1, Resource3_Type2, Resource3_Val1, ResultSpecialSkill)

    std::vector<Ref<BRResourceInfo>> GetUpgradeResource() const;
};

// The skill level that an awakening node gives.
struct SkillLvUp {
    std::int32_t partsInfoID = -1;
    std::int32_t SkillType = 0;
    std::int32_t skillSlot = 0;
    std::int32_t skillLv = 0;

    FIELDS(partsInfoID, SkillType, skillSlot, skillLv)
};

// Name, description and stack limit of a buff.
struct BuffDefInfo {
    std::int32_t buffType = 0;
    std::int32_t title = 0;
    std::int32_t desc = 0;
    std::int32_t viewCount = 0;
    std::int32_t maxCount = -1;

    FIELDS(buffType, title, desc, viewCount, maxCount)
};

// A passive skill as a hero has it.
struct UnitSkillPassiveInfo {
    std::int32_t passive_ID = 0;
    std::int32_t passive_level = 0;
    std::int32_t passive_effectStringID = -1;
    bool passive_effectStringGreen = false;

    FIELDS(passive_ID, passive_level, passive_effectStringID, passive_effectStringGreen)
};

// An active skill as a hero has it.
struct UnitSkillSlotInfo {
    std::int32_t skill_ID = 0;
    std::int32_t skill_level = 0;
    std::int32_t skin_Index = -1;

    FIELDS(skill_ID, skill_level, skin_Index)
};

// A sound cue within a skill's effect or motion.
struct SountEffectPartData {
    std::int32_t soundID = -1;
    float startSoundTime = 0;
    std::string soundName;

    FIELDS(soundID, startSoundTime, soundName)
};
