#pragma once

#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAlienMonInfo;

// An alien dungeon that someone has found.
struct BRAlienDungeonInfo {
    ENUM_IN_CLASS(ECLEAR_FLAG, AlienDungeon_Ongoing = 0, AlienDungeon_Clear = 1)

    std::int64_t UID = -1;
    std::int32_t AccountID = -1; // the finder
    std::string NickName;
    std::int32_t DungeonID = -1;
    std::int32_t ClearFlag = -1; // an ECLEAR_FLAG
    DateTime tmStart;
    DateTime tmEnd;
    DateTime tmLastADTime; // when it was last advertised in the chat
    std::vector<Ref<BRAlienMonInfo>> vecMonInfo;

    FIELDS(UID, AccountID, NickName, DungeonID, ClearFlag, tmStart, tmEnd, tmLastADTime, vecMonInfo)
};
