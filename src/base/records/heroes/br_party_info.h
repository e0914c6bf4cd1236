#pragma once

#include "base/enums/battle/skill_slot.h"
#include "engine/core/fields.h"

// One slot of a party.
struct BRPartyInfo {
    std::int32_t SlotType = -1;  // a PartyType
    std::int32_t SlotIndex = -1; // an EUnitPosition
    std::int64_t UnitUID = -1;   // -1 when empty, -2 for the hero that the content itself places
    std::int32_t SkillOnOff = 0; // one bit for each SkillSlot that is switched off

    FIELDS(SlotType, SlotIndex, UnitUID, SkillOnOff)

    bool CheckSkillOff(SkillSlot slot) const;
    void SetSkillOff(SkillSlot slot, bool off);
};
