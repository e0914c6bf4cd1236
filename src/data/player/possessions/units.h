#pragma once

#include "data/player/change_map.h"
#include "engine/core/ref.h"
#include "engine/flow/sequence.h"

struct BRPairInt64Int;
struct BRUnitInfo;
struct BRUnitInfoAndItem;

// The player's heroes.
namespace BMUserInfo {

void AddUnit(const Ref<BRUnitInfo>& unit);
void AddUnit(const std::vector<Ref<BRUnitInfo>>& units, ChangeMap& changeValue);
// Adds one hero every tenth of a second.
Sequence AddUnitAsync(std::vector<Ref<BRUnitInfo>> units);
void DelUnit(const std::vector<Ref<BRUnitInfo>>& units);
void RemoveUnit(std::int64_t uid);
void RemoveUnit(const std::vector<std::int64_t>& uids);

Ref<BRUnitInfo> GetUnitInfo(std::int64_t uid);
std::vector<Ref<BRUnitInfo>> GetUnitList();

// The first owned hero with that table id, and what follows from it. Without one: none, false, -1, "".
Ref<BRUnitInfo> GetUnitInfoFromID(std::int32_t unitID);
bool CheckUnitFromID(std::int32_t unitID);
bool CheckUnitSpec(std::int32_t unitID, std::int32_t grade, std::int32_t level);
std::int32_t GetUnitSkinItemIDFromID(std::int32_t unitID);
std::int32_t GetUnitSkinIndexFromID(std::int32_t unitID);
std::string GetUnitExclusiveSkinIndexFromID(std::int32_t unitID);

// A new record of the hero with its equipment resolved, at its own level or at another.
Ref<BRUnitInfoAndItem> GetUnitAndItemInfo(std::int64_t uid);
Ref<BRUnitInfoAndItem> GetUnitAndItemInfoFixLevel(std::int64_t uid, std::int32_t level);

// Uid and total power of every hero.
std::vector<Ref<BRPairInt64Int>> GetAllUnitPowerInfo();

// The hero that the hero screens show, and its neighbours in the browsing order.
Ref<BRUnitInfo> GetSelectUnitInfo();
Ref<BRUnitInfoAndItem> GetSelectUnitAndItemInfo();
Ref<BRUnitInfo> GetNextSelectUnitInfo();
Ref<BRUnitInfo> GetBackSelectUnitInfo();

// Orders the heroes for browsing, by grade and level. Unless change is set, an order that exists stays.
void ResetSortUnit(bool change);

} // namespace BMUserInfo
