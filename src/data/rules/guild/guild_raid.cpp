/*
 * Answers questions about the guild raid by filtering the general dungeon data for the
 * GuildDungeon content, with areaID as the raid's difficulty. The last-stage lookups build on the
 * stage list of an area, while rewards come straight from the dungeon tables by id.
 */
#include "data/rules/guild/guild_raid.h"

#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/guild_raid_difficulty_type.h"
#include "content/rows/guild_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/guild/guild_rows.h"
#include "engine/core/enum.h"

namespace BMContents {

Rows<DungeonData> GetGuildDungeonInfo(GuildRaidDifficultyType area)
{
    return StagesWhere(ContentsType::GuildDungeon, [&](const DungeonData& stage) { return stage.areaID == area; });
}

Ref<const DungeonData> GetGuildDungeonLastStageInfo(GuildRaidDifficultyType area)
{
    const auto stages = GetGuildDungeonInfo(area);
    // First finds the highest Stage_index, then the stage that has it, so the result does not
    // depend on the order of the list. An area without stages gives null, which
    // GetGuildDungeonLastStageIndex turns into -1.
    const auto last = FindBy(stages, &DungeonData::Stage_index, LargestOf(stages, &DungeonData::Stage_index));
    return Expected(last, "GuildDungeonInfo", ToInt(area));
}

std::int32_t GetGuildDungeonLastStageIndex(GuildRaidDifficultyType area)
{
    const auto last = GetGuildDungeonLastStageInfo(area);
    return last ? last->Stage_index : -1;
}

std::int32_t GetGuildDungeonCount()
{
    return CountOf(DungeonsWhere([](const DungeonData& dungeon) { return dungeon.modeType == ContentsType::GuildDungeon; }));
}

GuildRaidDifficultyType GetGuildRadeGradeType(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    // Dungeons of other contents have an areaID too, so the mode must be checked before it is read
    // as a raid difficulty.
    return dungeon && dungeon->modeType == ContentsType::GuildDungeon ? dungeon->areaID : GuildRaidDifficultyType::None;
}

Ref<const GuildDungeonRewardInfo> GetGuildDungeonRewardInfo(std::int32_t dungeonID)
{
    return Tables().dicGuildDungeonRewardInfo.Get(dungeonID);
}

Rows<GuildDungeonRewardGroup> GetGuildDungeonRewardGroup(std::int32_t groupID)
{
    return Tables().dicGuildDungeonRewardGroup.Get(groupID);
}

} // namespace BMContents
