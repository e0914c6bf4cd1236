/*
 * Plain record of one mail: who sent it, its text, its rewards and whether they were taken.
 * Numbers whose default is -1 stay so until a real value is filled in.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// One mail.
struct BRPostInfo {
    std::int64_t UID = -1;
    std::int32_t Type = 0; // a PostType
    std::int32_t FromAccountID = -1;
    std::string FromNickname;
    std::string Subjects;
    std::string Contents;
    DateTime RegDate;
    std::int32_t RemoveHour = -1; // hours until it is removed
    bool ReceivedReward = false;
    std::vector<Ref<BRResourceInfo>> vecRewardInfo;

    FIELDS(UID, Type, FromAccountID, FromNickname, Subjects, Contents, RegDate, RemoveHour, ReceivedReward, vecRewardInfo)
};
