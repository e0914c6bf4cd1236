/*
 * Works out prices in gold after a per-mille discount, with exclusive looks charged in full.
 */
#include "data/rules/items/discount.h"

#include "content/rows/possessions/item_info.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/core/numbers.h"

namespace BMUnit {

std::int64_t GetDiscountedGold(std::int64_t gold, std::int32_t sale)
{
    if (gold < 1 || sale < 1)
        return gold;
    // The discount is truncated, not the price: 500 per mille of 1001 is 500.5, cut to 500, which
    // leaves 501.
    return std::max<std::int64_t>(gold - Truncate64(static_cast<float>(sale) * 0.001f * static_cast<float>(gold)), 0);
}

std::int32_t GetItemGradeUpSale()
{
    return GetSkinCollectionEffectValue(SkinCollecitonEffect::ItemGradeUpCostSale);
}

std::int64_t GetItemGradeUpGold(const ItemInfo& item)
{
    return GetDiscountedGold(item.gradeUp_gold, item.itemType == EItemType::ExclusiveLook ? 0 : GetItemGradeUpSale());
}

} // namespace BMUnit
