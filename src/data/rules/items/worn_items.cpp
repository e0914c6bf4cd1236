/*
 * Looks for the hero's equipment entry whose ItemType equals the slot exactly and gives its key,
 * or -1 without an entry.
 */
#include "data/rules/items/worn_items.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"

namespace BMUnit {

std::int64_t GetWornKey(const BRUnitInfo& hero, EItemType slot)
{
    const auto entry = FindBy(hero.vecEquipInfo, &BRUnitEquipInfo::ItemType, ToInt(slot));
    return entry ? entry->ItemKey : -1;
}

} // namespace BMUnit
