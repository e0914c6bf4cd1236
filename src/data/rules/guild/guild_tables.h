#pragma once

#include "content/rows/guild_rows.h"
#include "content/rows/rows.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct GuildBuffContents;
struct GuildBuffScrollData;
struct GuildConvertAttendance;
struct GuildExchange;
struct GuildMark;
struct GuildMarkColor;
struct GuildOldRaidRank;
struct GuildOldRaidRankMember;

// The tables of guilds. The rules read them; nothing changes them after loading.
struct GuildTables {
    GuildCommonInfo guildCommonInfo;
    Rows<GuildLevelInfo> guildLevelInfo; // by rising NeedExp
    Rows<GuildConvertAttendance> guildAttendance;
    Rows<GuildMark> guildMark;
    Rows<GuildMarkColor> guildMarkColor;
    Rows<GuildExchange> listGuildExchange;
    OrderedMap<std::int32_t, Ref<const GuildBuffScrollData>> guildBuffInfo; // by passive id
    Rows<GuildBuffContents> guildBuffContents;
    Rows<GuildOldRaidRank> guildOldRankInfo;
    Rows<GuildOldRaidRankMember> guildOldRankUserInfo;
    Rows<GuildWarBuffInfo> guildWarBuffInfo;
};

namespace BMGuild {

GuildTables& Tables();

} // namespace BMGuild
