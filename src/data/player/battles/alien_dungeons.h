#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "engine/core/ref.h"

struct BRAlienDungeonInfo;
struct BRAlienDungeonPlayInfo;

// Bosses that one player finds and others join. One is named by its uid and its finder's account.
namespace BMUserInfo {

void AddAlienDungeonInfo(const Ref<BRAlienDungeonInfo>& dungeon);
void AddAlienDungeonInfo(const std::vector<Ref<BRAlienDungeonInfo>>& dungeons);
void ClearAlienDungeonInfo();
void AddAlienPlayDungeonInfo(const Ref<BRAlienDungeonPlayInfo>& play);
void AddAlienPlayDungeonInfo(const std::vector<Ref<BRAlienDungeonPlayInfo>>& plays);

// The state of the player's search.
std::int32_t CheckDetectMonster();

Ref<BRAlienDungeonInfo> GetAlienDungeonInfo(std::int64_t uid, std::int32_t accountID);
Ref<BRAlienDungeonPlayInfo> GetAlienPlayDungeonInfo(std::int64_t uid, std::int32_t detectAccountID);

// Dungeons still to be claimed or played: the joined ones first, by their end.
std::vector<Ref<BRAlienDungeonInfo>> GetAlienDungeonList();

std::int64_t GetAlienDungeonMonsterCurrentHPAll(std::int64_t uid, std::int32_t accountID);
std::int64_t GetAlienDungeonMonsterCurrentHPAll(const BRAlienDungeonInfo& dungeon);
std::int64_t GetAlienDungeonMonsterTotalHP(std::int64_t uid, std::int32_t accountID);
std::int64_t GetAlienDungeonMonsterTotalHP(const BRAlienDungeonInfo& dungeon);
// The level of its strongest monster.
std::int32_t GetAlienDungeonMonsterLevel(const BRAlienDungeonInfo& dungeon);

// A monster of the selected dungeon. Without one: 0 of 1.
std::int64_t GetCurrentAlienDungeonMonsterHP(EUnitPosition position);
std::int64_t GetCurrentAlienDungeonMonsterMaxHP(EUnitPosition position);

} // namespace BMUserInfo
