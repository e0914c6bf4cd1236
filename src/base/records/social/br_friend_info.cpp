/*
 * Adds up the reported TotalPower of a friend's listed heroes and narrows the sum through
 * Saturate32.
 */
#include "base/records/social/br_friend_info.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "engine/core/numbers.h"

std::int32_t BRFriendInfo::GetTotalPower() const
{
    return Saturate32(SumOf(vecUnitInfo, &BRUnitInfo::TotalPower));
}
