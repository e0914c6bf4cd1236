#include "screens/blacksmith/smithy_slot_guard.h"

#include "engine/core/managed.h"
#include "net/session/request_guard.h"

#include <map>

RequestGuard& SmithySlotGuard(std::int32_t slot)
{
    static Managed<std::map<std::int32_t, RequestGuard>> guards;
    return (*guards)[slot];
}
