#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/modes/contents_type.h"
#include "engine/core/ref.h"

struct DungeonData;

// How far the player has come, and which dungeons may be entered.
namespace BMContents {

bool CheckDungeonClear(std::int32_t dungeonID);

// None if the player may enter, else the first reason why not.
BMError CheckDungeonOpen(std::int32_t dungeonID);
BMError CheckDungeonOpen(const Ref<const DungeonData>& dungeon);
// Whether the player's rank is high enough for the dungeon, or an event waives it.
bool CheckContentsOpenUserRank(std::int32_t dungeonID);

// The furthest open dungeon of a mode; 0 when there is none. The group is a tower, ordeal or boss group, or a hero id.
std::int32_t GetCurrentClearNextDungeon(ContentsType type, std::int32_t group);
// The furthest open story or hard dungeon of a season; 0 when there is none.
std::int32_t GetCurrentClearNextDungeonWithSeason(ContentsType type, std::int32_t storySeason);
// The dungeon of that mode whose predecessor is the given one; -1 when there is none.
std::int32_t GetNextDungeonID(ContentsType type, std::int32_t dungeonID);

// Whether the story's second season has begun for the player.
bool IsSecondSeasonOpen();

// Selects the dungeon at which the story map is to open.
void SendDungeonListScene();

} // namespace BMContents
