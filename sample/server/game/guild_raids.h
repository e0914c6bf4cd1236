#pragma once

#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "base/records/guild/br_guild_raid.h"
#include "base/records/guild/br_guild_raid_play.h"
#include "base/records/guild/br_guild_raid_rank.h"
#include "base/records/guild/br_guild_raid_user_rank.h"
#include "sample/server/game/guilds.h"

struct DungeonData;

// The guilds' raids. In each difficulty a guild fights one stage after the other, and all members wear down the same boss. Where
// it stands is in its `vecRaid`; what the members have done is kept here.
namespace Server {

// A value of BRGuildRaid::ClearFlag.
inline constexpr std::int32_t Cleared = 1;

// A member's fights against one stage.
struct RaidFights {
    std::int32_t accountID = -1;
    std::int32_t dungeonID = -1;
    std::int64_t damage = 0;
    std::int64_t lastDamage = 0; // as dealt, even if the boss had less left
    std::int32_t count = 0;

    FIELDS(accountID, dungeonID, damage, lastDamage, count)
};

// The running season of a guild, by its uid, and how the one before has ended.
struct GuildRaidSeason {
    std::int32_t season = -1;
    std::int32_t visits = 0; // of neighbours
    std::vector<Ref<RaidFights>> fights;
    std::vector<std::int32_t> reopened; // stages that had been cleared before
    Ref<BRGuildRaidRank> guildBefore;   // these two without places
    std::vector<Ref<BRGuildRaidUserRank>> membersBefore;
    std::vector<std::int32_t> fightersBefore; // the members' accounts

    FIELDS(season, visits, fights, reopened, guildBefore, membersBefore, fightersBefore)

    Ref<RaidFights> FightsOf(std::int32_t accountID, std::int32_t dungeonID) const;
    // Those who have fought a stage, by their damage.
    std::vector<Ref<BRGuildRaidPlay>> RankingOf(std::int32_t dungeonID) const;
    // All members with their damage to all stages, by it.
    std::vector<Ref<BRGuildRaidUserRank>> Members(const BRGuild& guild) const;
};

// By now the neighbours have done what they do by the date. To be called before any look at the guild's raids.
Ref<GuildRaidSeason> RaidSeasonOf(BRGuild& guild);

// Where the guild stands in that difficulty; none while that is closed to it.
Ref<BRGuildRaid> RaidOf(const BRGuild& guild, GuildRaidDifficultyType difficulty);
// The same where the guild stands at that stage, else a record of a stage that is over or ahead.
Ref<BRGuildRaid> RaidAt(const BRGuild& guild, const GuildRaidSeason& season, const DungeonData& stage);
// Whether the guild has cleared the stage in this season, even if that is open again.
bool HasCleared(const BRGuild& guild, const GuildRaidSeason& season, const DungeonData& stage);
// With its bosses whole.
Ref<BRGuildRaid> NewRaid(const GuildRaidSeason& season, const DungeonData& stage);
Ref<BRGuildRaidRank> GuildLine(const BRGuild& guild);

// A fight of that account takes so much from the bosses, from the first one on. The last blow opens the next stage, and sends all
// who have fought the rewards of their places. Answers whether this was it.
bool Strike(BRGuild& guild, GuildRaidSeason& season, std::int32_t accountID, const Ref<BRGuildRaid>& raid, std::int64_t damage,
            DateTime time);

} // namespace Server
