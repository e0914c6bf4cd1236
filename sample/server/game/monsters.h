#pragma once

#include <cstdint>

struct BRDungeonMonsterData;

namespace Server {

// What that monster has in a battle.
double MaxHPOf(const BRDungeonMonsterData& row);

} // namespace Server
