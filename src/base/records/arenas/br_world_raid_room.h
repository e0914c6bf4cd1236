/*
 * Gathers a raid room's settings, its users and the time of joining the game room.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRRoomUserInfo;

// A world raid room as its members see it.
struct BRWorldRaidRoom {
    std::int64_t RoomIndex = -1;
    std::vector<Ref<BRRoomUserInfo>> vecUser;
    std::int32_t GroupID = -1;
    std::int32_t DungeonID = -1;
    std::int32_t RoomOpenType = 0;
    // Fill this before comparing it with vecUser.size(): the size is unsigned, so -1 would turn
    // into a huge limit.
    std::int32_t MaxUser = -1;
    std::int32_t iRandomSeed = -1;
    DateTime tmGameRoomJoinTime;

    FIELDS(RoomIndex, vecUser, GroupID, DungeonID, RoomOpenType, MaxUser, iRandomSeed, tmGameRoomJoinTime)
};
