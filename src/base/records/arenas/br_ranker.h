/*
 * Holds one ranked player of an arena with the units of the party; a fresh record has account -1
 * and rank 0, so it does not read as a first place.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRUnitInfo;

// One line of an arena ranking.
struct BRRanker {
    std::int32_t AccountID = -1;
    std::int32_t Rank = 0;
    std::int32_t FightingPower = 0;
    std::string Nickname;
    std::vector<Ref<BRUnitInfo>> vecPartyUnitInfo;
    std::int32_t iMatchPoint = 0;
    std::int32_t iGarde = 0;
    std::int64_t iExp = 0;
    std::int32_t RepresentProfile = -1;
    std::int32_t SkinID = 0;

    FIELDS(AccountID, Rank, FightingPower, Nickname, vecPartyUnitInfo, iMatchPoint, iGarde, iExp, RepresentProfile, SkinID)
};
