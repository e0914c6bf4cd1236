#pragma once

#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct DungeonData;
struct OrdealDungeonInfo;
struct PersonalBossInfo;

// The modes that are climbed stage by stage: training towers, ordeal towers and boss dungeons.
namespace BMContents {

Ref<const DungeonData> GetTrainingTowerData(std::int32_t group, std::int32_t stageIndex);
// The stage index of the next save stage above; -1 when the tower ends first.
std::int32_t GetTrainingTowerNextSaveStage(const DungeonData& stage);

// Whether it belongs to that group and no event closes it; and all such stages, lowest first.
bool IsOfferedOrdealStage(const DungeonData& stage, std::int32_t group);
Rows<DungeonData> GetOrdealDungeonStageList(std::int32_t group);
Ref<const OrdealDungeonInfo> GetOrdealDungeonInfo(std::int32_t dungeonID);
Rows<BRResourceInfo> GetOrdealDungeonRewardGroup(std::int32_t rewardGroup);

// The same for the floors of a boss.
bool IsOfferedBossFloor(const DungeonData& stage, std::int32_t group);
Rows<DungeonData> GetBossDungeonFloorList(std::int32_t group);
Ref<const PersonalBossInfo> GetPersonalBossInfo(std::int32_t dungeonID);

} // namespace BMContents
