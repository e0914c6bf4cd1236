#pragma once

#include "engine/core/fields.h"

// One host of the server farm.
struct FarmClientInfo {
    std::int32_t serverMode = 0;
    std::int32_t gamerCount = 0;
    std::string HostName;
    std::int32_t Port = 0;
    std::int32_t ServerGroupID = 1;

    FIELDS(serverMode, gamerCount, HostName, Port, ServerGroupID)
};
