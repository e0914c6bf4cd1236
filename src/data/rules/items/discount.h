#pragma once

#include <cstdint>

struct ItemInfo;

// Collected skins take a share, per mille, off some prices in gold.
namespace BMUnit {

// For one cost, never for a sum.
std::int64_t GetDiscountedGold(std::int64_t gold, std::int32_t sale);

// The player's discount on grade-ups of equipment, and what one grade-up costs with it. Exclusive looks get none.
std::int32_t GetItemGradeUpSale();
std::int64_t GetItemGradeUpGold(const ItemInfo& item);

} // namespace BMUnit
