/*
 * Keeps the one shared set of guild tables, fills it and hands it out through Tables().
 * LoadGuildInfo waits for the unit tables, empties the set and refills it in one go;
 * LoadAttendance and LoadBuffs regroup their rows under a key, while the other tables go in row by
 * row.
 */
#include "data/rules/guild/guild_loader.h"

#include "content/rows/guild_rows.h"
#include "content/tables/table_loader.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/guild/guild_tables.h"
#include "engine/core/managed.h"
#include "engine/flow/sequence.h"

namespace BMGuild {

namespace {

Managed<GuildTables> tables;

// Gathers the rewards of each count of members.
void LoadAttendance()
{
    OrderedMap<std::int32_t, GuildConvertAttendance> steps;
    UnitTables.Each<GuildAttendance>("GuildAttendance", [&](const auto& row) {
        // The first row of a count creates its step and later rows add to it, so rows of one count
        // need not be adjacent.
        auto& step = steps[row->UserCount];
        step.UserCount = row->UserCount;
        auto& rewards = row->RewardTarget == 0 ? step.memberRewardList : step.contributionRewardList;
        rewards.push_back(row->ToBRReource());
    });
    for (const auto& [userCount, step] : steps)
        tables->guildAttendance.push_back(Ref<GuildConvertAttendance>::Of(step));
}

// Gathers the levels of each kind of buff; the first one gives the kind its look.
void LoadBuffs()
{
    OrderedMap<std::int32_t, Rows<GuildBuffInfo>> kinds;
    UnitTables.Group("GuildBuffInfo", kinds, &GuildBuffInfo::PassiveID);
    // The look comes from front(), so a kind needs at least one level here.
    for (const auto& [passiveID, levels] : kinds)
        tables->guildBuffInfo.Set(passiveID, Ref<GuildBuffScrollData>::Of({levels.front()->ViewType, passiveID, levels}));
}

} // namespace

GuildTables& Tables()
{
    return *tables;
}

Sequence LoadGuildInfo()
{
    // The old tables stay readable during this wait. They are emptied only afterwards, and no
    // further wait follows, so a reader does not meet a half-filled set between steps.
    co_await UnitTables.Fetch();

    *tables = {};
    // Each row overwrites the one before, so the last row counts.
    UnitTables.Each<GuildCommonInfo>("GuildInfo", [](const auto& row) { tables->guildCommonInfo = *row; });
    UnitTables.List("GuildLevelInfo", tables->guildLevelInfo);
    LoadAttendance();
    UnitTables.List("GuildMark", tables->guildMark);
    UnitTables.List("GuildMarkColor", tables->guildMarkColor);
    LoadBuffs();
    UnitTables.List("GuildExchange", tables->listGuildExchange);
    UnitTables.List("GuildBuffContents", tables->guildBuffContents);
    UnitTables.List("GuildOldRankInfo", tables->guildOldRankInfo);
    UnitTables.List("GuildOldRankUserInfo", tables->guildOldRankUserInfo);
    UnitTables.List("GuildWarBuffInfo", tables->guildWarBuffInfo);
}

} // namespace BMGuild
