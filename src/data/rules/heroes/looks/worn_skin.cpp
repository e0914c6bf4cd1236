// The skin that a hero record wears. Every lookup answers -1 without one, and while an event locks it.

#include "base/enums/heroes/e_item_type.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/tables/row_search.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/looks/skins.h"

namespace {

// The member pointer picks the column, so all getters below share one lookup and one rule for a
// missing row. A hero without a skin arrives here with the id -1, which is looked up like any
// other and has to find no row.
std::int32_t SkinColumn(std::int32_t skinItemID, std::int32_t UnitSkinInfo::* column)
{
    const auto skin = BMUnit::GetSkinInfoBySkinID(skinItemID);
    return skin ? (*skin).*column : -1;
}

std::int32_t InSkinSlot(const BRUnitInfo& hero)
{
    // The first equipment entry of type Skin counts. Its ItemKey is used directly as the skin's
    // item id and is narrowed to 32 bits for that.
    const auto slot = FindFirst(hero.vecEquipInfo, [](const auto& equip) { return equip.ItemType == ToInt(EItemType::Skin); });
    return slot ? static_cast<std::int32_t>(slot->ItemKey) : -1;
}

} // namespace

std::int32_t BRUnitInfo::GetSkinIndex() const
{
    return SkinColumn(InSkinSlot(*this), &UnitSkinInfo::unitSkinIndex);
}

// The id is read back from the row rather than taken from the slot. A skin locked by an event
// therefore gives -1 here, although the slot still holds it.
std::int32_t BRUnitInfo::GetSkinItemID() const
{
    return SkinColumn(InSkinSlot(*this), &UnitSkinInfo::skinItemID);
}

std::int32_t BRUnitInfo::GetSkinMainElement() const
{
    return SkinColumn(InSkinSlot(*this), &UnitSkinInfo::main_ElementID);
}

std::int32_t BRUnitInfo::GetSkinSubElement() const
{
    return SkinColumn(InSkinSlot(*this), &UnitSkinInfo::sub_ElementID);
}

// This record finds its skin among the items in itemList, not in the equipment entries; from the
// item id on, the path is the same as for BRUnitInfo.
std::int32_t BRUnitInfoAndItem::GetSkinIndex() const
{
    return SkinColumn(BMUnit::CheckHeroSkinItemID(ID, itemList), &UnitSkinInfo::unitSkinIndex);
}

std::int32_t BRUnitInfoAndItem::GetSkinItemID() const
{
    return SkinColumn(BMUnit::CheckHeroSkinItemID(ID, itemList), &UnitSkinInfo::skinItemID);
}

std::int32_t BRUnitInfoAndItem::GetSkinMainElement() const
{
    return SkinColumn(BMUnit::CheckHeroSkinItemID(ID, itemList), &UnitSkinInfo::main_ElementID);
}

std::int32_t BRUnitInfoAndItem::GetSkinSubElement() const
{
    return SkinColumn(BMUnit::CheckHeroSkinItemID(ID, itemList), &UnitSkinInfo::sub_ElementID);
}
