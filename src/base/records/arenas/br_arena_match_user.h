#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRArenaInfo;
struct BRPartyInfo;
struct BRUnitInfo;

// An opponent that the arena offers.
struct BRArenaMatchUser {
    std::int32_t iMatchIndex = -1; // the place in the list
    Ref<BRArenaInfo> brArenaInfo;
    std::int32_t iMatchResult = -1; // -1 until fought
    std::vector<Ref<BRUnitInfo>> vecUnitInfo;
    DateTime tmRecvTime;
    std::vector<Ref<BRPartyInfo>> vceUnitPartyInfo; // the defence party
    std::int32_t UserMatchGroup = -1;

    FIELDS(iMatchIndex, brArenaInfo, iMatchResult, vecUnitInfo, tmRecvTime, vceUnitPartyInfo, UserMatchGroup)
};
