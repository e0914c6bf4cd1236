#pragma once

#include "engine/core/fields.h"

// A guild's current war: its own figures and those of the guild that it is matched with.
struct BRGuildWarsMatch {
    std::int64_t GuildUID = -1;
    std::int64_t MatchGuildUID = -1;
    std::int32_t Season = -1;
    std::int32_t PvpTotalPoint = -1;
    std::int64_t PveTotalDamage = -1;
    std::int32_t MatchGuildPvpTotalPoint = -1;
    std::int64_t MatchGuildPveTotalDamage = -1;
    std::int32_t WinCount = 0;
    std::int32_t LoseCount = 0;
    std::int32_t DrawCount = 0;
    std::int32_t PvpGroupCount = 0; // the number of defence slots
    std::string MatchGuildName;
    std::int32_t MatchGuildMarkFlag = 0;
    std::int32_t MatchGuildMarkColorIndex = 0;
    std::vector<std::int32_t> vecBuffInfo;

    FIELDS(GuildUID, MatchGuildUID, Season, PvpTotalPoint, PveTotalDamage, MatchGuildPvpTotalPoint, MatchGuildPveTotalDamage,
           WinCount, LoseCount, DrawCount, PvpGroupCount, MatchGuildName, MatchGuildMarkFlag, MatchGuildMarkColorIndex,
           vecBuffInfo)
};
