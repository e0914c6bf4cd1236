#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRAlienDungeonInfo;
struct BRChatInfo;

// One line of a chat as the client keeps it.
struct BRClientChatInfo {
    std::int64_t uid = 0;
    DateTime time;
    Ref<BRChatInfo> chatInfo;
    Ref<BRAlienDungeonInfo> advertise; // the dungeon to which the line invites, if any
};
