#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

namespace Server {

// The highest floor that an account has won in one ordeal tower, with the power of the party that did it.
struct OrdealBest {
    std::int32_t accountID = -1;
    std::int32_t groupID = -1;
    std::int32_t floor = 0;
    std::int32_t totalPower = 0;
    DateTime time;

    FIELDS(accountID, groupID, floor, totalPower, time)
};

// The PartyType that climbs the tower of a group.
std::int32_t OrdealParty(std::int32_t group);

} // namespace Server
