#pragma once

#include "content/rows/rows.h"
#include "engine/core/color.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct GuildCommonInfo;
struct GuildConvertAttendance;
struct GuildExchange;
struct GuildLevelInfo;
struct GuildMark;
struct GuildMarkColor;
struct GuildOldRaidRank;
struct GuildOldRaidRankMember;

// What the tables say about guilds. The player's own guild is part of the player's state.
namespace BMGuild {

const GuildCommonInfo& guildCommonInfo();
std::int32_t GetGuildDonationMaxCount();
// The attendance rewards, one entry for each count of members.
const Rows<GuildConvertAttendance>& guildAttendance();

// The level that this much experience reaches, its number and its member limit.
Ref<const GuildLevelInfo> GetGuildLevelInfo(std::int32_t exp);
std::int32_t GetGuildLevel(std::int32_t exp);
std::int32_t GetGuildMemberCount(std::int32_t exp);
// The experience that the next level needs; at the top, that of the top level.
std::int32_t GetNextGuildLevelUpExp(std::int32_t exp);

// The emblems and their colours.
const Rows<GuildMark>& guildMark();
const Rows<GuildMarkColor>& guildMarkColor();
// White for an unknown index.
Color GetGuildIconColor(std::int32_t index);

const Rows<GuildExchange>& GetGuildExchangeList();
Ref<const GuildExchange> GetGuildExchangeInfo(const Ref<const BRResourceInfo>& requestItem);

// The ranking of the earlier raid season, as the player's server group sees it.
Rows<GuildOldRaidRank> GetGuildOldRankInfo();
Ref<const GuildOldRaidRank> GetGuildOldRankInfo(std::int64_t guildUID);
Rows<GuildOldRaidRankMember> GetGuildOldRankMemberInfo(std::int64_t guildUID);

} // namespace BMGuild
