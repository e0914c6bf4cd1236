/*
 * Reads guild levels, emblems, exchanges and old raid rankings from the loaded tables. The level
 * queries all rest on NextLevel, which finds the first row still out of reach; the row before it
 * is the level reached. The ranking queries first drop rows of other server groups, so a guild
 * outside the player's group is not found even by its uid.
 */
#include "data/rules/guild/guild.h"

#include "account/auth.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/guild_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/guild/guild_tables.h"
#include "engine/core/color.h"
#include "engine/core/log.h"

namespace BMGuild {

namespace {

bool IsOwnServerGroup(std::int32_t serverGroupID)
{
    // A row with -1 belongs to all server groups.
    return serverGroupID == -1 || serverGroupID == BMAuth::State().selectServerGroup;
}

// The first level that this much experience does not reach.
auto NextLevel(std::int32_t exp)
{
    // Relies on rows in ascending order of NeedExp. Experience equal to the need counts as
    // reached: with needs of 0, 100 and 300, 100 yields the row of 300. Past the last need it
    // yields the table's end.
    return std::ranges::find_if(Tables().guildLevelInfo, [&](const auto& level) { return level->NeedExp > exp; });
}

} // namespace

const GuildCommonInfo& guildCommonInfo()
{
    return Tables().guildCommonInfo;
}

std::int32_t GetGuildDonationMaxCount()
{
    return Tables().guildCommonInfo.DonationCount;
}

const Rows<GuildConvertAttendance>& guildAttendance()
{
    return Tables().guildAttendance;
}

Ref<const GuildLevelInfo> GetGuildLevelInfo(std::int32_t exp)
{
    const auto& levels = Tables().guildLevelInfo;
    // Must come before the step back below, which needs at least one row.
    if (levels.empty()) {
        LogMissingRow("GuildLevelInfo", 1);
        return {};
    }
    const auto next = NextLevel(exp);
    // With needs of 0, 100 and 300, 150 finds the row of 300 and steps back to that of 100. Beyond
    // 300 it steps back from the end to the last row. Too little experience even for the first row
    // still gives the first row.
    return next == levels.begin() ? *next : *std::prev(next);
}

std::int32_t GetGuildLevel(std::int32_t exp)
{
    const auto level = GetGuildLevelInfo(exp);
    // 0 means that the level table is empty.
    return level ? level->GuildLevel : 0;
}

std::int32_t GetGuildMemberCount(std::int32_t exp)
{
    const auto level = GetGuildLevelInfo(exp);
    return level ? level->MaxCount : 0;
}

std::int32_t GetNextGuildLevelUpExp(std::int32_t exp)
{
    const auto next = NextLevel(exp);
    // With the same needs, 150 gives 300, and 400 also gives 300 because no higher row exists.
    const auto level = next != Tables().guildLevelInfo.end() ? *next : GetGuildLevelInfo(exp);
    return level ? level->NeedExp : 0;
}

const Rows<GuildMark>& guildMark()
{
    return Tables().guildMark;
}

const Rows<GuildMarkColor>& guildMarkColor()
{
    return Tables().guildMarkColor;
}

Color GetGuildIconColor(std::int32_t index)
{
    const auto color = FindBy(Tables().guildMarkColor, &GuildMarkColor::Index, index);
    return color ? color->ToColor() : Color{1, 1, 1, 1};
}

const Rows<GuildExchange>& GetGuildExchangeList()
{
    return Tables().listGuildExchange;
}

Ref<const GuildExchange> GetGuildExchangeInfo(const Ref<const BRResourceInfo>& requestItem)
{
    if (!requestItem)
        return {};
    return FindFirst(Tables().listGuildExchange, [&](const auto& row) {
        // Only the two resource types are compared; the amount requested plays no part.
        return row.ResourceType1 == requestItem->Type1 && row.ResourceType2 == requestItem->Type2;
    });
}

Rows<GuildOldRaidRank> GetGuildOldRankInfo()
{
    return Filtered(Tables().guildOldRankInfo, [](const auto& guild) { return IsOwnServerGroup(guild.ServerGroupID); });
}

Ref<const GuildOldRaidRank> GetGuildOldRankInfo(std::int64_t guildUID)
{
    return FindBy(GetGuildOldRankInfo(), &GuildOldRaidRank::GuildUID, guildUID);
}

Rows<GuildOldRaidRankMember> GetGuildOldRankMemberInfo(std::int64_t guildUID)
{
    // The server group is tested on the member's own row, not taken over from the guild's.
    return Filtered(Tables().guildOldRankUserInfo,
                    [&](const auto& member) { return member.GuildUID == guildUID && IsOwnServerGroup(member.ServerGroupID); });
}

} // namespace BMGuild
