#pragma once

#include "engine/core/ref.h"

struct BRResourceInfo;
struct DungeonData;

// Where the player stands in the training and ordeal towers.
namespace BMContents {

// The index of the stage up to which a training tower's climb is saved; 0 before the first.
std::int32_t GetTrainingTowerProgress(std::int32_t group);
// The stage after that one, or the top of a tower that has been climbed. None for an unknown tower.
Ref<const DungeonData> GetTrainingTowerShownStage(std::int32_t group);
Ref<BRResourceInfo> GetTrainingTowerCost(const DungeonData& stage);
// The tower at which their screen opens: the last one entered, else the one that an event favours.
std::int32_t GetFirstTrainingTowerGroup();
// What events add to a tower's rewards, in percent.
std::int32_t GetTrainingTowerBonus(std::int32_t group);

enum class OrdealFloorState { NotCleared, RewardWaiting, RewardTaken };

OrdealFloorState GetOrdealFloorState(std::int32_t dungeonID);
// The id of the floor on which the player stands. A cleared floor is left only with its reward.
std::int32_t GetPlayableOrdealFloor(std::int32_t group);

} // namespace BMContents
