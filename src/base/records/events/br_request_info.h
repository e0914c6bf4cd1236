#pragma once

#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/core/fields.h"

// A task that heroes can be sent on.
struct BRRequestInfo {
    ENUM_IN_CLASS(STATE, UNKNOWN = -1, PREPARE = 0, INPROGRESS = 1, COMPLETE = 2)

    std::int32_t SceneType = -1;
    std::int32_t RequestID = -1;
    std::int32_t StateFlag = -1; // 0 before it is started, 1 after
    DateTime tmStart;
    std::vector<std::int64_t> vecUnitUID;

    FIELDS(SceneType, RequestID, StateFlag, tmStart, vecUnitUID)

    // Defined with the player's requests.
    STATE GetRequestState() const;
    // The diamonds for finishing at once: the minutes left, rounded up to tens.
    static std::int32_t InstanceCompleteCostValue(std::int32_t remainMin);
};
