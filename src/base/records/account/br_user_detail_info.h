/*
 * Holds what is shown of another player, with heroes as Refs to full records; the guild is given
 * by uid and name only.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRUnitInfo;

// Another player's profile.
struct BRUserDetailInfo {
    std::int32_t AccountID = 0;
    std::string Nickname;
    std::int64_t Exp = 0;
    std::int32_t RepresentProfile = 0;
    std::int64_t GuildUID = 0;
    std::string GuildName;
    std::vector<Ref<BRUnitInfo>> vecUnitInfo;
    std::int32_t SkinID = 0;

    FIELDS(AccountID, Nickname, Exp, RepresentProfile, GuildUID, GuildName, vecUnitInfo, SkinID)
};
