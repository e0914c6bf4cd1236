#pragma once

#include <cstdint>
#include <string>

// A friend's or guild member's invitation to their world raid room.
struct WorldRaidInviteInfo {
    std::int64_t roomIndex = 0;
    std::string nickName;
    std::int32_t groupID = 0;
};
