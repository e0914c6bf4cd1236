#pragma once

#include "engine/core/fields.h"

// One server group in the center server's list.
struct BRServerGroupInfo {
    std::int32_t GroupID = 1;
    std::string CenterServerIp;
    std::int32_t CenterServerPort = -1;
    std::string ServerName;
    std::int32_t UserCount = 0;
    std::int32_t RecommendServer = 0;

    FIELDS(GroupID, CenterServerIp, CenterServerPort, ServerName, UserCount, RecommendServer)
};
