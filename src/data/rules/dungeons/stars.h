#pragma once

#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/collection_type.h"
#include "content/rows/rows.h"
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

// The counter of a mode that holds each dungeon's star flag.
CollectionType GetStarCollection(ContentsType mode);
// The stars that the player has earned on a floor.
std::int32_t GetFloorStarCount(ContentsType mode, std::int32_t storySeason, std::int32_t floor);

// The counter of a mode that holds, by floor and goal, a bit for each season in which that reward was claimed.
CollectionType GetFloorRewardCollection(ContentsType mode);
// Only the first two seasons have one; 0 for the others.
std::int64_t GetFloorRewardSeasonBit(std::int32_t storySeason);
bool IsFloorRewardClaimed(const StarSystemReward& reward);

// The mission id of star 1, 2 or 3; -1 for another star or an unknown dungeon.
std::int32_t GetDungeonStarInstantID(std::int32_t dungeonID, std::int32_t starIndex);
// All three; none for an unknown dungeon.
std::vector<std::int32_t> GetDungeonStarInstantIDList(std::int32_t dungeonID);
Ref<const DungeonMissionData> GetDungeonInstanceMission(std::int32_t missionID);
// Empty for a kind of mission that battles do not know.
std::string GetDungeonStarMissionDesc(const DungeonMissionData& mission);

} // namespace BMContents
