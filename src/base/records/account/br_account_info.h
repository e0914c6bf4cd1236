/*
 * Holds an account's identity, its block and login data and its profile values as plain members,
 * which FIELDS names again in the order of their declaration.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// An account as the center server holds it.
struct BRAccountInfo {
    std::string DeviceID;
    std::int32_t AccountID = 0;
    std::int32_t AuthType = 0;
    std::int32_t BlockType = 0;
    // Starts at 1, as GroupID does in BRServerGroupInfo.
    std::int32_t ServerGroup = 1;
    DateTime BlockEndDate;
    DateTime PurchaseAgeLimitDate;
    DateTime RegDate;
    DateTime LastLogInDate;
    std::string NickName;
    std::int64_t Exp = 0;
    std::int32_t RepresentProfile = -1;
    std::int32_t SkinID = 0;

    FIELDS(DeviceID, AccountID, AuthType, BlockType, ServerGroup, BlockEndDate, PurchaseAgeLimitDate, RegDate, LastLogInDate,
           NickName, Exp, RepresentProfile, SkinID)
};
