/*
 * Gathers a commander's level, tier and two lists of skills. The skill records repeat the
 * CommanderID, so each can be traced back to its commander.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRCommanderBGMSkillInfo;
struct BRCommanderSkillInfo;

// A commander that the player owns.
struct BRCommanderInfo {
    std::int32_t ID = -1;
    std::int32_t Level = 1;
    std::int32_t Tier = 1;
    std::int32_t SelectBGMSkillID = -1;
    std::vector<Ref<BRCommanderBGMSkillInfo>> vecBGMSkillInfo;
    std::vector<Ref<BRCommanderSkillInfo>> vecSkillInfo;

    FIELDS(ID, Level, Tier, SelectBGMSkillID, vecBGMSkillInfo, vecSkillInfo)
};
