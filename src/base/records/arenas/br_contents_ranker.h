/*
 * Holds one ranked player of a content together with the units of the party, as plain data without
 * methods. The ids and the turn and attack counts start at -1, while rank, power, points and skin
 * start at 0.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRUnitInfo;

// One line of a content's ranking.
struct BRContentsRanker {
    std::int32_t ServerGroup = -1;
    std::int32_t AccountID = -1;
    std::int32_t ContentsID = -1;
    std::int32_t DungeonID = -1;
    std::int32_t Rank = 0;
    std::int32_t FightingPower = 0;
    std::string Nickname;
    std::vector<Ref<BRUnitInfo>> vecPartyUnitInfo;
    std::int32_t iMatchPoint = 0;
    std::int32_t iGarde = 0;
    std::int64_t iExp = 0;
    std::int32_t RepresentProfile = -1;
    // The start value of -1 keeps an unfilled count apart from a real count of 0.
    std::int32_t TurnCount = -1;
    std::int32_t AttackCount = -1;
    DateTime LastPlayTime;
    std::int32_t SkinID = 0;

    FIELDS(ServerGroup, AccountID, ContentsID, DungeonID, Rank, FightingPower, Nickname, vecPartyUnitInfo, iMatchPoint, iGarde,
           iExp, RepresentProfile, TurnCount, AttackCount, LastPlayTime, SkinID)
};
