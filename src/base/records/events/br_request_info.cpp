/*
 * Prices the instant finish of a task from its remaining minutes.
 */
#include "base/records/events/br_request_info.h"

#include "engine/core/numbers.h"

std::int32_t BRRequestInfo::InstanceCompleteCostValue(std::int32_t remainMin)
{
    // The 64-bit step widens the sum, so adding 9 cannot overflow near the 32-bit limit. 11
    // minutes give 20 / 10 * 10 = 20, and 10 stay 10.
    constexpr std::int64_t step = 10;
    return remainMin > 0 ? Saturate32((remainMin + step - 1) / step * step) : 0;
}
