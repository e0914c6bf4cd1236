/*
 * Adds up the heroes' TotalPower for a profile, passing the sum through Saturate32.
 */
#include "framework/popup_args/social.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "engine/core/numbers.h"

std::int32_t PBChatUserInfo::GetTotalPower() const
{
    return Saturate32(SumOf(vecUnitInfo, &BRUnitInfo::TotalPower));
}
