#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRRoomUserInfo;

// A world raid room as the list of rooms shows it.
struct BRSimpleWorldRaidRoom {
    std::int64_t RoomIndex = -1;
    std::vector<Ref<BRRoomUserInfo>> vecUser;
    std::int32_t GroupID = -1;
    std::int32_t DungeonID = -1;
    std::int32_t RoomOpenType = 0;
    std::int32_t MaxUser = -1;
    std::int32_t iRandomSeed = -1;

    FIELDS(RoomIndex, vecUser, GroupID, DungeonID, RoomOpenType, MaxUser, iRandomSeed)
};
