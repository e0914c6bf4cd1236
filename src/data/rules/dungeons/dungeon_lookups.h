#pragma once

#include "base/enums/modes/contents_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct DungeonData;

// Dungeons by id and by floor, their names, and the names of their maps.
namespace BMContents {

// None for an unknown id.
Ref<const DungeonData> GetDungeonData(std::int32_t dungeonID);
// For an id that must have a record: an unknown one is also logged.
Ref<const DungeonData> RequireDungeonData(std::int32_t dungeonID);
// The dungeon that the player has selected.
Ref<const DungeonData> GetCurrentDungeonData();

// The predecessor, the floor and the story season of a dungeon; -1 for an unknown one.
std::int32_t GetDungeonPreDungeonID(std::int32_t dungeonID);
std::int32_t GetDungeonFlow(std::int32_t dungeonID);
std::int32_t GetDunegonSeason(std::int32_t dungeonID);
// The cool time before a story or hard dungeon opens; -1 for an unknown one.
std::int32_t GetDungeonEnableTime(std::int32_t dungeonID);

// The name to show; empty for an unknown dungeon.
std::string DungeonName(std::int32_t dungeonID);
std::string DungeonName(const Ref<const DungeonData>& dungeon);

// The dungeons of a floor, in their order on it.
Rows<DungeonData> GetFloorDungeonList(ContentsType type, std::int32_t floor, std::int32_t storySeason);
// The same for the floor of the selected dungeon.
Rows<DungeonData> GetCurrentFloorDungeonList(ContentsType type);
// The dungeon that many places after another on its floor, or before it; none beyond the floor's ends.
Ref<const DungeonData> GetFloorNeighbour(const DungeonData& dungeon, std::int32_t steps);
// The floors of a season that no event closes, ascending.
std::vector<std::int32_t> GetFloorList(ContentsType type, std::int32_t storySeason);
std::string GetFloorName(std::int32_t floor, std::int32_t storySeason);

// The number of the map behind a wave (counted from 0); none for an unknown dungeon.
std::optional<std::int32_t> GetWaveMapNumber(std::int32_t dungeonID, std::int32_t wave);
std::string GetMapString(std::int32_t number);

} // namespace BMContents
