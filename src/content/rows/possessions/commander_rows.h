#pragma once

#include "engine/core/fields.h"

struct BRResourceInfo;

// A commander.
struct CommanderInfo {
    std::int32_t CommanderID = 0;
    std::int32_t NameID = 0;
    std::int32_t SkinID = 0;
    std::int32_t DetailIMG = 0;
    std::int32_t Gauge = 0;
    std::int32_t Genre_1_Ability = 0;
    std::int32_t Genre_2_Ability = 0;
    std::int32_t Genre_3_Ability = 0;
    std::int32_t Genre_4_Ability = 0;
    std::int32_t Skill_1_Tier = 0;
    std::int32_t Skill_2_Tier = 0;
    std::int32_t Skill_3_Tier = 0;

    FIELDS(CommanderID, NameID, SkinID, DetailIMG, Gauge, Genre_1_Ability, Genre_2_Ability, Genre_3_Ability, Genre_4_Ability,
           Skill_1_Tier, Skill_2_Tier, Skill_3_Tier)
};

// The skills of a commander at one tier, and whether the second and third passive are on.
struct CommanderSkillGroupInfo {
    std::int32_t CommanderSkillGroupID = 0;
    std::int32_t Active_Skill_ID = 0;
    std::int32_t Passive_Skill_ID_1 = 0;
    std::int32_t Passive_Skill_ID_2 = 0;
    std::int32_t Passive_Skill_ID_3 = 0;
    std::int32_t Passive_Skill_ON_2 = 0;
    std::int32_t Passive_Skill_ON_3 = 0;

    FIELDS(CommanderSkillGroupID, Active_Skill_ID, Passive_Skill_ID_1, Passive_Skill_ID_2, Passive_Skill_ID_3, Passive_Skill_ON_2,
           Passive_Skill_ON_3)
};

// What reaching a commander's level costs.
struct CommanderLvUpTableInfo {
    std::int32_t Lv = 0;
    std::int32_t ResourceID_1 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t ResourceID_2 = 0;
    std::int32_t Val_2 = 0;

    FIELDS(Lv, ResourceID_1, Val_1, ResourceID_2, Val_2)

    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// A commander's tier: its level cap, and what reaching it costs.
struct CommanderTierUpTableInfo {
    std::int32_t Tier = 0;
    std::int32_t MaxLv = 0;
    std::int32_t ResourceID_1 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t ResourceID_2 = 0;
    std::int32_t Val_2 = 0;

    FIELDS(Tier, MaxLv, ResourceID_1, Val_1, ResourceID_2, Val_2)

    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// What reaching a level of a commander's passive costs.
struct CommanderPassiveLvUpInfo {
    std::int32_t LvUpType = 0;
    std::int32_t PassiveLv = 0;
    std::int32_t ResourceID_1 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t ResourceID_2 = 0;
    std::int32_t Val_2 = 0;

    FIELDS(LvUpType, PassiveLv, ResourceID_1, Val_1, ResourceID_2, Val_2)

    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// A piece of music that a commander can play, and its passive effect.
struct BGMInfo {
    std::int32_t BgmID = 0;
    std::int32_t BgmName = 0;
    std::int32_t Group = 0;
    std::int32_t Grade = 0;
    std::int32_t LearnTable = 0;
    std::int32_t GradeUpTable = 0;
    std::int32_t Genre = 0;
    std::int32_t GenreAbility = 0;
    std::int32_t PassiveID = 0;
    std::int32_t BGM = 0;

    FIELDS(BgmID, BgmName, Group, Grade, LearnTable, GradeUpTable, Genre, GenreAbility, PassiveID, BGM)
};

// What learning a piece of music costs.
struct BgmLearnInfo {
    std::int32_t LearnTableID = 0;
    std::int32_t ResourceID_1 = 0;
    std::int32_t ResourceID_1_Type2 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t ResourceID_2 = 0;
    std::int32_t ResourceID_2_Type2 = 0;
    std::int32_t Val_2 = 0;

    FIELDS(LearnTableID, ResourceID_1, ResourceID_1_Type2, Val_1, ResourceID_2, ResourceID_2_Type2, Val_2)

    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// What upgrading a piece of music costs.
struct BgmGradeUpInfo {
    std::int32_t GradeUpTableID = 0;
    std::int32_t ResourceID_1 = 0;
    std::int32_t ResourceID_1_Type2 = 0;
    std::int32_t Val_1 = 0;
    std::int32_t ResourceID_2 = 0;
    std::int32_t ResourceID_2_Type2 = 0;
    std::int32_t Val_2 = 0;
    std::int32_t ResultBgmID = 0;

    FIELDS(GradeUpTableID, ResourceID_1, ResourceID_1_Type2, Val_1, ResourceID_2, ResourceID_2_Type2, Val_2, ResultBgmID)

    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// A commander's skill as the screens show it.
struct CommanderSkillInfo {
    std::int32_t ID = 0;
    bool On = false;
    std::int32_t NameID = 0;
    std::int32_t DescID = 0;

    FIELDS(ID, On, NameID, DescID)
};
