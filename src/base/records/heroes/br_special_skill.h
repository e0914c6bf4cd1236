#pragma once

#include "engine/core/fields.h"

// A special skill that a hero owns.
struct BRSpecialSkill {
    std::int64_t i64UID = -1;
    std::int32_t iSkillID = -1;
    std::int32_t iEquipEnable = 0;

    FIELDS(i64UID, iSkillID, iEquipEnable)
};
