/*
 * Looks up two rows for the boss dungeon screens: a floor's boss, matched by BossID among its
 * monsters, and a group's highest open floor, found through the progress rules.
 */
#include "screens/boss_dungeon/boss_floors.h"

#include "base/record_lists.h"
#include "content/rows/dungeon_rows.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"

Ref<const BRDungeonMonsterData> BossMonsterOf(const DungeonData& floor)
{
    return FindBy(floor.MonsterList(), &BRDungeonMonsterData::unit_id, floor.personalBossInfo->BossID);
}

Ref<const DungeonData> HighestOpenFloor(std::int32_t group)
{
    return BMContents::GetDungeonData(BMContents::GetCurrentClearNextDungeon(ContentsType::BossDungeon, group));
}
