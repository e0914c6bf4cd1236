/*
 * Ties a supporter to a request through RequestUID, which BRGuildResourceRequestInfo carries too,
 * with the amount given and the last time.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// What one member gave towards another's request.
struct BRGuildResourceSupportInfo {
    std::int32_t SupportAccountID = -1;
    std::int64_t GuildUID = -1;
    std::int64_t RequestUID = -1;
    std::int32_t SupportCount = 0;
    DateTime tmLastSupport;

    FIELDS(SupportAccountID, GuildUID, RequestUID, SupportCount, tmLastSupport)
};
