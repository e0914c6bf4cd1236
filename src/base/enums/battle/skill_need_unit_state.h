#pragma once

#include "engine/core/enum.h"

// The state of a target that lets a chain skill follow.
ENUM(SkillNeedUnitState,
    CriticalCount = 0,
    CriticalSuffer = 1,
    TurnBuffCount = 2,
    PhinixState = 3,
    LossOfSight = 4,
    ViewTotalDamage = 5,
    ViewTotalcritical = 6,
    EnermyAllTarget = 7,
    TotalHeal = 8,
    KillUnit = 9,
    BurnStateTargetAttack = 10,
    SturnStateTargetAttack = 11,
    ShootCountTurn = 12,
    EnermyOnlyOne = 13,
    RealTotalDamage = 14,
    RealTotalCritical = 15,
    RealTotalTargetMaxHPPerDamage = 16,
    RealCountAddSkillDamage = 17,
    RealAttackSkill = 18,
    DamageImmuneState = 19,
    RealHealSkill = 20,
    KillCount = 21,
    SealSoulState = 22)
