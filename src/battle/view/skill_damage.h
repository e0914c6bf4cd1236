#pragma once

#include "battle/view/part_hits.h"

// What a damage effect shows of its part's changes: from which share to which, and whether its last hit is the part's last.
struct DamageShare {
    bool useReal = false;
    float start = 0;
    float end = 0;
};

// Plays a row of the damage effect table, once for each of its parts, targets and loops. It returns at once.
void StartDamage(const SkillCast& cast, std::int32_t effectID, DamageShare share);
