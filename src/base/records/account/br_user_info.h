/*
 * Holds profile values and dates without methods or checks.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// A player's profile.
struct BRUserInfo {
    std::string NickName;
    std::int64_t Exp = 0;
    std::string Nation;
    DateTime RegDate;
    DateTime LastLoginDate;
    // This and AccountID start at -1, but at 0 in BRUserDetailInfo, so a test for unset values
    // differs between them.
    std::int32_t RepresentProfile = -1;
    std::int32_t AccountID = -1;
    std::int32_t TeamType = 0;
    DateTime FirstShopBuyTime;
    std::int32_t SkinID = 0;
    std::int32_t WallPaperID = 0;

    FIELDS(NickName, Exp, Nation, RegDate, LastLoginDate, RepresentProfile, AccountID, TeamType, FirstShopBuyTime, SkinID,
           WallPaperID)
};
