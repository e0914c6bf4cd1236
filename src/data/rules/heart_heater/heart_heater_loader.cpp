/*
 * Owns the shared heart heater tables, which LoadScript fills from the dungeon tables and the
 * rules read through Tables(). Story groups and dungeons are keyed by id for direct lookup; the
 * rest are plain lists that the rules search.
 */
#include "data/rules/heart_heater/heart_heater_loader.h"

#include "content/rows/heart_heater_rows.h"
#include "content/tables/table_loader.h"
#include "data/rules/heart_heater/heart_heater_tables.h"
#include "data/rules/heart_heater/hh_dungeon_list.h"
#include "engine/core/managed.h"
#include "engine/flow/sequence.h"

namespace BMHeartHeater {

namespace {

Managed<HeartHeaterTables> tables;

} // namespace

HeartHeaterTables& Tables()
{
    return *tables;
}

Sequence LoadScript()
{
    // The tables below are read from what this fetch brings, so it has to finish first.
    co_await DungeonTables.Fetch();
    DungeonTables.Map("HHStoryGroupInfo", tables->storyGroupInfo, &HHStoryGroupInfo::StoryGroup);
    DungeonTables.List("HHChapterViewInfo", tables->chapterViewInfo);
    DungeonTables.List("HHChapterViewItemInfo", tables->chapterViewItemInfo);
    DungeonTables.Map("HHDungeonList", tables->dungeonList, &HHDungeonList::dungeonID);
    DungeonTables.List("HHLineInfo", tables->lineInfo);
    DungeonTables.List("HHPassive", tables->passive);
}

} // namespace BMHeartHeater
