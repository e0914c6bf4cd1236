#pragma once

#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRUnitInfo;

// A friend, or a player who may become one.
struct BRFriendInfo {
    ENUM_IN_CLASS(TYPE, None = 0, Application = 1, Assept = 2, Friend = 3, RemoveFriend = 4)
    ENUM_IN_CLASS(STATE, Online = 0, Logout = 1)

    std::int32_t AccountID = -1;
    std::string Nickname;
    std::int32_t Type = 0;  // a TYPE
    std::int32_t State = 1; // a STATE
    std::int64_t Exp = 0;
    DateTime tmRegDate;
    DateTime tmPointSend; // when a friend point was last sent, received and collected
    DateTime tmPointRecv;
    DateTime tmPointRecvComplete;
    DateTime tmLastLogIn;
    std::int32_t RepresentProfile = -1;
    std::int32_t SkinID = 0;
    std::vector<Ref<BRUnitInfo>> vecUnitInfo;

    FIELDS(AccountID, Nickname, Type, State, Exp, tmRegDate, tmPointSend, tmPointRecv, tmPointRecvComplete, tmLastLogIn,
           RepresentProfile, SkinID, vecUnitInfo)

    std::int32_t GetTotalPower() const;
};
