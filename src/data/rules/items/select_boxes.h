#pragma once

#include "engine/core/ref.h"

struct BRResourceInfo;
struct ItemSelectBox;

// Boxes from which the player picks rewards. What a running event locks is not offered.
namespace BMUnit {

std::vector<Ref<BRResourceInfo>> GetSelectBoxItems(std::int32_t selectBoxID);
// How many of them the player picks.
std::int32_t GetSelectBoxSelectCount(std::int32_t selectBoxID);

// True when the reward is not among the locked ones.
bool CheckLockUnitSelectBoxItems(const ItemSelectBox& reward, const std::vector<std::int32_t>& lockedUnits);
bool CheckLockSceneCardSelectBoxItems(const ItemSelectBox& reward, const std::vector<std::int32_t>& lockedCards);
bool CheckLockExclusiveLookSelectBoxItems(const ItemSelectBox& reward, const std::vector<std::int32_t>& lockedLooks);
bool CheckLockSceneCardAndUnitAndExclusiveLookSelectBoxItems(const ItemSelectBox& reward,
                                                             const std::vector<std::int32_t>& lockedCards,
                                                             const std::vector<std::int32_t>& lockedUnits,
                                                             const std::vector<std::int32_t>& lockedLooks);

} // namespace BMUnit
