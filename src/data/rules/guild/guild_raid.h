#pragma once

#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct DungeonData;
struct GuildDungeonRewardGroup;
struct GuildDungeonRewardInfo;

// The stages and rewards of the guild raid.
namespace BMContents {

// The stages of an area, lowest first.
Rows<DungeonData> GetGuildDungeonInfo(GuildRaidDifficultyType area);
Ref<const DungeonData> GetGuildDungeonLastStageInfo(GuildRaidDifficultyType area);
// -1 for an area without stages.
std::int32_t GetGuildDungeonLastStageIndex(GuildRaidDifficultyType area);
// The stages of all areas.
std::int32_t GetGuildDungeonCount();
// The area of a dungeon; None outside the guild raid.
GuildRaidDifficultyType GetGuildRadeGradeType(std::int32_t dungeonID);

Ref<const GuildDungeonRewardInfo> GetGuildDungeonRewardInfo(std::int32_t dungeonID);
Rows<GuildDungeonRewardGroup> GetGuildDungeonRewardGroup(std::int32_t groupID);

} // namespace BMContents
