#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/unit_team.h"
#include "content/rows/rows.h"
#include "engine/core/color.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct DungeonData;
struct WorldRaidDungeonReward;

// The rewards of one reward index, and the kills that earn them (-1 when there are none).
struct WorldRaidRewardStep {
    std::vector<Ref<BRResourceInfo>> rewards;
    std::int32_t killCount = -1;
};

// The world raid. A dungeon id that is no raid's is logged and answers -1 or nothing.
namespace BMContents {

// Whoever fights this group's boss alone may go on after the last goal.
inline constexpr std::int32_t EndlessRaidGroup = 4;

// A dungeon's partyCount. Rooms of three also open by the dungeon for two, and use its positions.
inline constexpr std::int32_t RaidAlone = 1, RaidInParty = 2;

// All raid dungeons by id, and their groups, ascending.
Rows<DungeonData> GetWorldRaidDungeonList();
std::vector<std::int32_t> GetWorldRaidGroupList();
// The solo dungeons on offer, by group.
Rows<DungeonData> GetWorldRaidSinglePlayDungeonList();

// -1 when the group has no dungeon for that many players.
std::int32_t GetWorldRaidDungeonID(std::int32_t groupID, std::int32_t partyCount);
Ref<const DungeonData> GetWorldRaidSinglePlayDungeonInfo(std::int32_t groupID);
std::string GetWorldRaidDungeonNameByGroupID(std::int32_t groupID);
// The cost of joining a room, whatever its size.
Ref<BRResourceInfo> GetWorldRaidDungeonJoinCost(std::int32_t groupID);
Ref<BRResourceInfo> GetWorldRaidDungeonClearCost(std::int32_t groupID, std::int32_t partyCount);

std::int32_t GetWorldRaidBossID(std::int32_t dungeonID);
// Phases count from 0.
std::int32_t GetWorldRaidPhaseBossID(std::int32_t dungeonID, std::int32_t phase);

// Where the heroes of one player of a room stand, ascending.
std::vector<EUnitPosition> GetWorldRaidUnitPositions(std::int32_t partyCount, std::int32_t userSlot);
Color GetWorldRaidPlayerColor(UnitTeam team);

// A raid's reward rows: all, those of a reward index, those for exactly that many kills.
Rows<WorldRaidDungeonReward> GetWorldRaidDungeonRewardList(std::int32_t dungeonID);
Rows<WorldRaidDungeonReward> GetWorldRaidDungeonRewardList(std::int32_t dungeonID, std::int32_t rewardIndex);
WorldRaidRewardStep GetWorldRaidDungeonRewardToBrResourceList(std::int32_t dungeonID, std::int32_t rewardIndex);
// The first reward row of a wave, which tells how many kills end it.
Ref<const WorldRaidDungeonReward> GetWorldRaidWaveMonsterKillCount(std::int32_t dungeonID, std::int32_t wave);
std::int32_t GetWorldRaidMaxWave(std::int32_t dungeonID);
std::int32_t GetWorldRaidMaxRewardIndex(std::int32_t dungeonID);

} // namespace BMContents
