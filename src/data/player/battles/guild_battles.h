#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "base/enums/modes/guild_wars_season_type.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRGuildRaid;
struct BRSeasonValue;

// The guild's raids and wars.
namespace BMUserInfo {

// The list replaces all raids; a single raid replaces that of its dungeon and goes last.
void AddGuildRaid(const std::vector<Ref<BRGuildRaid>>& raids);
void AddGuildRaid(const Ref<BRGuildRaid>& raid);
Ref<BRGuildRaid> GetGuildRaidInfo(GuildRaidDifficultyType type);

// Full and remaining HP of all monsters of a raid; 0 for none.
std::int64_t GetGuildDungeonMonsterTotalHP(const Ref<BRGuildRaid>& raid);
std::int64_t GetGuildDungeonMonsterCurrentHPAll(const Ref<BRGuildRaid>& raid);
std::int64_t GetCurrentGuildDungeonMonsterHP(std::int32_t dungeonID, EUnitPosition position);
std::int64_t GetCurrentGuildDungeonMonsterMaxHP(std::int32_t dungeonID, EUnitPosition position);

// Odd seasons are for applying, even ones for fighting. Wait while the season is unknown.
GuildWarsSeasonType GetGuildWarsSeasonStatus();
GuildWarsSeasonType GetGuildWarsSeasonStatus(const BRSeasonValue& season, DateTime now);
bool IsGuildWarsApplied();
// Whether a hero with that table id has already fought in this war.
bool IsGuildWarsUsedUnit(std::int64_t unitID);

} // namespace BMUserInfo
