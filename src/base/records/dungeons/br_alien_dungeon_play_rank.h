/*
 * Holds one player's place and damage in an alien dungeon; experience and damage are 64-bit, and
 * the numbers start at -1 except the skin.
 */
#pragma once

#include "engine/core/fields.h"

// One line of an alien dungeon's damage ranking.
struct BRAlienDungeonPlayRank {
    std::int32_t AccountID = -1;
    std::int32_t Rank = -1;
    std::string Nickname;
    std::int64_t Exp = -1;
    std::int64_t Damage = -1;
    std::int32_t UnitID = -1;
    std::int32_t RepresentProfile = -1;
    std::int32_t SkinID = 0;

    FIELDS(AccountID, Rank, Nickname, Exp, Damage, UnitID, RepresentProfile, SkinID)
};
