#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAttendanceInfo;
struct BRResourceInfo;

// The attendance after a reward was taken, and that reward.
struct BRAttendanceRewardAck {
    Ref<BRAttendanceInfo> brAttendanceInfo;
    std::vector<Ref<BRResourceInfo>> vecRewardInfo;

    FIELDS(brAttendanceInfo, vecRewardInfo)
};
