#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// A guild member's request for a resource.
struct BRGuildResourceRequestInfo {
    std::int64_t GuildUID = -1;
    std::int32_t AccountID = -1;
    std::int64_t RequestUID = -1;
    std::int32_t DailySeason = -1;
    Ref<BRResourceInfo> RequestItem;
    std::int32_t RecvCount = 0; // received so far
    DateTime tmRegDate;

    FIELDS(GuildUID, AccountID, RequestUID, DailySeason, RequestItem, RecvCount, tmRegDate)
};
