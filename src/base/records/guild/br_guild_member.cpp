/*
 * Derives a member's rights from MemberState and the total power from the units.
 */
#include "base/records/guild/br_guild_member.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "engine/core/numbers.h"

bool BRGuildMember::IsGuildMaster() const
{
    return MemberState == ToInt(EMEMBER_STATE::GUILD_MASTER);
}

bool BRGuildMember::IsManageGuild() const
{
    // The master passes too, so use IsGuildMaster for what a submaster may not do.
    return IsGuildMaster() || MemberState == ToInt(EMEMBER_STATE::GUILD_SUBMASTER);
}

std::int32_t BRGuildMember::GetTotalPower() const
{
    // The sum is narrowed to 32 bits last.
    return Saturate32(SumOf(vecUnitInfo, &BRUnitInfo::TotalPower));
}
