#pragma once

#include "engine/core/fields.h"

// Where a player stands in the chat channel.
struct BRChatChannelPos {
    std::int32_t AccountID = -1;
    std::int32_t posX = 0;
    std::int32_t posZ = 0;

    FIELDS(AccountID, posX, posZ)
};
