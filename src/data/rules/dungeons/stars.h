#pragma once

#include "content/rows/fwd.h"
#include "engine/core/ref.h"

struct DungeonMissionData;
struct StarSystemReward;

// The three stars of story and hard dungeons. A star flag has one bit for each, the first star lowest.
namespace BMContents {

// The rewards of a dungeon's stars, and those for numbers of stars on a floor; both by starIndex.
Rows<StarSystemReward> GetDungeonStarRewardList(std::int32_t dungeonID);
Rows<StarSystemReward> GetFloorStarRewardList(std::int32_t modeID, std::int32_t storySeason, std::int32_t floor);

// Whether the flag holds star 1, 2 or 3.
bool GetStarRewardFlag(std::int32_t starIndex, std::int32_t starFlag);
std::int32_t GetStarRewardFlagToCount(std::int32_t starFlag);

// The mission id of star 1, 2 or 3; -1 for another star or an unknown dungeon.
std::int32_t GetDungeonStarInstantID(std::int32_t dungeonID, std::int32_t starIndex);
// All three; none for an unknown dungeon.
std::vector<std::int32_t> GetDungeonStarInstantIDList(std::int32_t dungeonID);
Ref<const DungeonMissionData> GetDungeonInstanceMission(std::int32_t missionID);
// Empty for a kind of mission that battles do not know.
std::string GetDungeonStarMissionDesc(const DungeonMissionData& mission);

} // namespace BMContents
