#pragma once

#include "base/enums/battle/passive_active_type.h"
#include "base/enums/battle/passive_effect_action_type.h"
#include "base/enums/battle/passive_effect_type.h"
#include "base/enums/battle/passive_target_type.h"
#include "engine/core/fields.h"

// Whom a passive works on.
struct PassiveTargetInfo {
    PassiveTargetType type{};
    std::int32_t intValue = 0;

    FIELDS(type, intValue)
};

// A trigger or a condition of a passive.
struct PassiveActiveInfo {
    PassiveActiveType type{};
    float floatValue = 0;
    std::int32_t intValue = 0;

    FIELDS(type, floatValue, intValue)

    // Which of the two values the type reads.
    bool IsIntValue() const;
    bool IsFloatValue() const;
};

// What a passive does.
struct PassiveEffectInfo {
    PassiveEffectType type{};
    float targetPer = 1;
    float floatValue = 0;
    std::int32_t intValue = 0;
    PassiveEffectActionType actionType{};

    FIELDS(type, targetPer, floatValue, intValue, actionType)

    bool IsActiveSkill() const { return type == PassiveEffectType::ActiveSkill; }

    // Which of the two values the type reads.
    bool IsIntValue() const { return IsActiveSkill(); }
    bool IsFloatValue() const;
};

// Effects that share their targets and conditions.
struct PassiveGroupTargetEffectInfo {
    bool isDieActive = false;
    bool isIgnoredPassiveLock = false;
    std::vector<Ref<PassiveTargetInfo>> targetGroup;
    std::vector<Ref<PassiveActiveInfo>> activeGroup;
    std::vector<Ref<PassiveEffectInfo>> effectGroup;

    FIELDS(isDieActive, isIgnoredPassiveLock, targetGroup, activeGroup, effectGroup)
};

// All that one passive does.
struct PassiveGroupInfo {
    std::int32_t passiveID = 0;
    std::vector<Ref<PassiveGroupTargetEffectInfo>> targetEffectGroup;

    FIELDS(passiveID, targetEffectGroup)
};

// The passive-effect table, which is one object.
struct PassiveGroupInfoAll {
    std::vector<Ref<PassiveGroupInfo>> allData;

    FIELDS(allData)
};
