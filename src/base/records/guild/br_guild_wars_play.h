/*
 * Keeps a member's damage and points for a season, with the play limits beside the counters.
 * Nothing in the struct enforces the limits.
 */
#pragma once

#include "engine/core/fields.h"

// What one member did in a season of guild wars.
struct BRGuildWarsPlay {
    // Static constants, so they take no room in a record and stay out of FIELDS.
    static constexpr std::int32_t MostPvpPlays = 2, MostPvePlays = 1;

    std::int64_t GuildUID = -1;
    std::int32_t Season = -1;
    std::int64_t PveDamage = 0;
    std::int32_t PvpPoint = 0;
    std::string NickName;
    std::int64_t UserRank = 0;
    std::int32_t UserRepresentProfile = -1;
    std::int32_t SeasonReward = 0;
    std::int32_t PvpPlayCount = 0;
    std::int32_t PvePlayCount = -1;
    std::int32_t SkinID = 0;

    FIELDS(GuildUID, Season, PveDamage, PvpPoint, NickName, UserRank, UserRepresentProfile, SeasonReward, PvpPlayCount,
           PvePlayCount, SkinID)
};
