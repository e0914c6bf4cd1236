#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

// One defence slot in a guild war: the defender, and the last attack on each of the two parties.
struct BRGuildWarsPvpIndex {
    std::int64_t GuildUID = -1;
    std::int32_t Season = -1;
    std::int32_t Index = -1;
    std::int32_t AccountID = -1;
    std::int32_t DefenseParty1Attack = -1; // attacks suffered
    std::int32_t DefenseParty2Attack = -1;
    std::string NickName;
    std::int64_t UserRank = 0;
    std::int32_t UserRepresentProfile = -1;
    std::string DefenseParty1AttackNickName;
    std::int32_t DefenseParty1AttackProfile = -1;
    std::string DefenseParty2AttackNickName;
    std::int32_t DefenseParty2AttackProfile = -1;
    DateTime DefenseParty1AttackTime;
    DateTime DefenseParty2AttackTime;
    std::int32_t UserSkinID = 0;
    std::int32_t DefenseParty1AttackSkinID = 0;
    std::int32_t DefenseParty2AttackSkinID = 0;

    FIELDS(GuildUID, Season, Index, AccountID, DefenseParty1Attack, DefenseParty2Attack, NickName, UserRank, UserRepresentProfile,
           DefenseParty1AttackNickName, DefenseParty1AttackProfile, DefenseParty2AttackNickName, DefenseParty2AttackProfile,
           DefenseParty1AttackTime, DefenseParty2AttackTime, UserSkinID, DefenseParty1AttackSkinID, DefenseParty2AttackSkinID)

    // A copy without the three skins.
    Ref<BRGuildWarsPvpIndex> Clone() const;
};
