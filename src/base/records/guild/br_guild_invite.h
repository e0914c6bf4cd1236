#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// An invitation from a guild.
struct BRGuildInvite {
    std::int64_t GuildUID = -1;
    DateTime tmInvite;

    FIELDS(GuildUID, tmInvite)
};
