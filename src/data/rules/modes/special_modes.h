#pragma once

#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct AlienDungeonDebuffInfo;
struct AlienRewardGroup;
struct AlienRewardInfo;
struct AlienWorldRewardInfo;
struct DimensionGapInfoExcel;
struct DungeonData;
struct HerodungeonBuff;
struct HeroDungeonChapterData;
struct HerodungeonOpenSpec;
struct InstantGoalExcel;

// The dimension gap, hero dungeons and alien dungeons.
namespace BMContents {

// The stages of the player's current gap group, in order.
Rows<DungeonData> GetCurrentDimensionGapInfoList();
// The level bands of the gap: all, the one of a group, the one that holds a level.
const Rows<DimensionGapInfoExcel>& GetDimensionGapList();
Ref<const DimensionGapInfoExcel> GetDimensionGapInfoExcel(std::int32_t group);
Ref<const DimensionGapInfoExcel> GetDimensionGapLevelInfo(std::int32_t level);
Ref<const InstantGoalExcel> GetDimensionGapInstantGoal(std::int32_t instantID);

// A hero's stages by dungeon id, no more than an event allows.
Rows<DungeonData> GetHeroDungeonStageList(std::int32_t unitID);
// The hero dungeons of all chapters, and those of one chapter that no event closes.
const Rows<HeroDungeonChapterData>& GetChaptorHeroDungeonList();
Rows<HeroDungeonChapterData> GetChaptorHeroDungeonList(std::int32_t groupID);
Ref<const HeroDungeonChapterData> GetHeroDungeonChapterDataWithUnitID(std::int32_t unitID);
// The PartyType that a hero's dungeon is fought with; Hero for one in no chapter.
std::int32_t GetChaptorHeroDungeonPartyType(std::int32_t unitID);
Rows<HerodungeonOpenSpec> GetHeroDungeonOpenSpec(std::int32_t dungeonID);
// The bonuses of a stage: all of them, the heroes that get one (each once), and those of one hero.
Rows<HerodungeonBuff> GetherodungeonBuff(std::int32_t dungeonID);
std::vector<std::int32_t> GetUnitIDHerodungeonBuff(std::int32_t dungeonID);
Rows<HerodungeonBuff> GetUnitIDHerodungeonBuff(std::int32_t dungeonID, std::int32_t unitID);

// Whether an alien dungeon weakens heroes of that role.
bool CheckAlienDungeonDebuff(std::int32_t dungeonID, std::int32_t roleType);
Rows<AlienDungeonDebuffInfo> GetAlienDungeonDebuffList(std::int32_t dungeonID);
// Never none: without a row, a new one whose fields are all -1.
Ref<const AlienRewardInfo> GetAlienBossRewardInfo(std::int32_t dungeonID);
Ref<const AlienWorldRewardInfo> GetAlienWorldBossRewardInfo(std::int32_t rewardGroup);
Rows<AlienRewardGroup> GetAlientBossRewardList(std::int32_t rewardGroup);
// How often a player may fight a world boss; 0 for another dungeon.
std::int32_t GetAlienWorldDungeonJoinCount(std::int32_t dungeonID);
// The same for a boss of either kind.
std::int32_t GetAlienJoinLimit(const DungeonData& dungeon);
// Those of the ranks 1 to 10; -1 where there is none.
std::array<std::int32_t, 10> GetAlienRankRewardGroups(const AlienRewardInfo& rewards);

} // namespace BMContents
