#pragma once

#include "base/enums/battle/unit_skill_condition_type.h"
#include "base/enums/battle/unit_skill_def_condition_type.h"
#include "base/enums/battle/unit_skill_part_type.h"
#include "base/enums/battle/unit_skill_target_type.h"
#include "base/enums/battle/unit_skill_type.h"
#include "base/enums/battle/warning_alram_type.h"
#include "engine/core/fields.h"

// One effect of a skill, with its conditions on the user ("atk") and on each target ("def").
struct UnitSkillPartData {
    UnitSkillConditionType conditionType = UnitSkillConditionType::None;
    UnitSkillDefConditionType conditionDefType = UnitSkillDefConditionType::None;
    std::int32_t atkConditionValue = 0;
    float atkConditionFloatValue = 0;
    std::int32_t defConditionValue = 0;
    float defConditionFloatValue = 0;
    UnitSkillPartType type = UnitSkillPartType::Attack;
    float targetPer = 1; // the chance of landing on a target
    std::int32_t turn = 0;
    std::int32_t count = 0;
    std::int32_t tickBuff = 0;
    float EffectPer = 0;
    float EffectPer2 = -1;
    std::int32_t EffectID = 0;
    std::int32_t GroupID = 0;
    bool CheckAddEffect = true; // an added effect, which silence blocks
    bool CheckTargetMe = false;
    bool CheckNotKillDamage = false;
    bool checkNotLossOfSight = false;

    FIELDS(conditionType, conditionDefType, atkConditionValue, atkConditionFloatValue, defConditionValue, defConditionFloatValue,
           type, targetPer, turn, count, tickBuff, EffectPer, EffectPer2, EffectID, GroupID, CheckAddEffect, CheckTargetMe,
           CheckNotKillDamage, checkNotLossOfSight)
};

// The effects of a skill on one group of targets.
struct UnitSkillTargetData {
    UnitSkillTargetType targetType = UnitSkillTargetType::EnermyRandom1;
    bool duplicate = false; // may hit units that an earlier group has hit
    std::int32_t MotionID = 0;
    std::int32_t DamageID = 0;
    std::vector<Ref<UnitSkillPartData>> effect;

    FIELDS(targetType, duplicate, MotionID, DamageID, effect)
};

// What a skill does.
struct UnitSkillData {
    std::int32_t skillID = 0;
    UnitSkillType skillType = UnitSkillType::ChainSkill;
    bool createFocusCamera = false;
    WarningAlramType alramType = WarningAlramType::None;
    std::int32_t alramStringID = 0;
    std::vector<Ref<UnitSkillTargetData>> skill;

    FIELDS(skillID, skillType, createFocusCamera, alramType, alramStringID, skill)
};

struct UnitSkillDataAll {
    std::vector<Ref<UnitSkillData>> skill;

    FIELDS(skill)
};
