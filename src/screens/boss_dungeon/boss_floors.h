#pragma once

#include "engine/core/ref.h"

struct BRDungeonMonsterData;
struct DungeonData;

// The monster row of the floor's boss; none where the tables disagree.
Ref<const BRDungeonMonsterData> BossMonsterOf(const DungeonData& floor);
// The highest floor of a group that the player may enter; none in a group without floors.
Ref<const DungeonData> HighestOpenFloor(std::int32_t group);
