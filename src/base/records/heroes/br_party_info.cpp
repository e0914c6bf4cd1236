/*
 * Keeps a party slot's switched-off skills as bits of SkillOnOff, where a set bit means off.
 */
#include "base/records/heroes/br_party_info.h"

namespace {

// SkillSlot::None, which is -1, addresses the highest bit.
std::int32_t BitOf(SkillSlot slot)
{
    // The mask keeps the shift in range: -1 & 31 is 31. A slot numbered 32 would share bit 0.
    return static_cast<std::int32_t>(1u << (ToInt(slot) & 31));
}

} // namespace

bool BRPartyInfo::CheckSkillOff(SkillSlot slot) const
{
    return (SkillOnOff & BitOf(slot)) != 0;
}

void BRPartyInfo::SetSkillOff(SkillSlot slot, bool off)
{
    SkillOnOff = off ? SkillOnOff | BitOf(slot) : SkillOnOff & ~BitOf(slot);
}
