/*
 * Describes each inventory tab as a row of data: how its items are gathered and ordered, its saved
 * filter, its capacity, and how its side panel treats them. The rows hold plain functions, so the
 * player's data is read when a caller runs them and not when the table is built. Whoever needs a
 * tab's rules gets its row through TabOf. Fields that a row leaves out take the defaults of
 * InventoryTab, which for a function means null, so callers must test filter, capacity and check
 * before use.
 */
#include "screens/inventory/inventory_tabs.h"

#include "content/rows/possessions/item_info.h"
#include "content/rows/resource_rows.h"
#include "data/player/local_settings.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/items/items.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/resources.h"
#include "engine/core/sort.h"
#include "engine/core/text_id.h"

namespace {

using enum ETAP_TYPE;
using enum BMError;

// Lists

InventoryItems HeldResources(ETAP_TYPE tab)
{
    // The inventory types of the resource rows are numbered one above the tabs, so the tab with
    // value 0 asks for type 1. The walk goes over the rows, not the player's records, so the items
    // come in the order of the rows, and those held at 0 are left out.
    InventoryItems items;
    for (const auto& row : BMResource::GetResourceInfoListFromInvenType(ToInt(tab) + 1))
        if (const auto held = BMUserInfo::GetResourceInfo(Type3Key{row->ResourceID, row->Type2, row->Type3}); held->Value1 > 0)
            items.emplace_back(held);
    return items;
}

InventoryItems BoxesFirst(InventoryItems items)
{
    // The partition is stable, so both groups keep the order they had: piece A, box B, piece C,
    // select box D becomes B, D, A, C.
    std::ranges::stable_partition(items, [](const InventoryItem& item) {
        const auto type = static_cast<ResourceType>(item.As<BRResourceInfo>()->Type1);
        return type == ResourceType::ItemRandomBoxInven || type == ResourceType::SelectBox ||
               type == ResourceType::HeroRecallTicket;
    });
    return items;
}

InventoryItems Equipment()
{
    static constexpr std::array Order{EItemType::Armor, EItemType::Boots, EItemType::Weapon, EItemType::Gloves};
    auto items = HeldResources(WEAPON);
    // The key is the place of the type in Order, so armor comes first and gloves fourth. A type
    // that is not listed gets the end of the array as its key and comes after all four. Order is
    // static, so the iterators that serve as keys all point into the same array.
    SortBy(items, [](const InventoryItem& item) { return std::ranges::find(Order, BMUnit::GetItemType(item.itemID)); });
    return items;
}

InventoryItems SceneCards()
{
    auto cards = BMUserInfo::GetSceneCardList();
    // Compares grade first, then ID, level and skill grade, each from high to low. A card of grade
    // 5 with ID 10 thus comes before one of grade 4 with ID 99, and level matters only between
    // cards of the same ID.
    SortByDescending(cards, [](const Ref<BRSceneCard>& card) {
        const auto row = BMUnit::GetItemInfo(card->ID);
        // The level depends on the grade as well as on EXP, so it cannot be worked out without the
        // row. A card without one counts as grade 0 and level 0.
        const std::int32_t level = row ? BMUnit::GetSceneCardLevel(row->itemGrade, card->EXP) : 0;
        return std::tuple(row ? row->itemGrade : 0, card->ID, level, card->SkillGrade);
    });
    return ItemsOf(cards);
}

template<class Record> std::optional<ItemFilter> FilterOf(const Ref<Record>& record)
{
    // With no saved record the result is empty, and no filter is built from a null reference.
    return record ? std::optional(ItemFilter(record)) : std::nullopt;
}

std::int64_t PlacesForCards()
{
    // The player's own limit plus what the skin collection adds. The sum stops at the largest
    // value where a plain addition would overflow.
    return SaturatingAdd(BMUserInfo::GetResourceValue(ResourceType::ScendCard_Inven_Max),
                         BMUnit::GetSkinCollectionEffectValue(SkinCollecitonEffect::SceneCardAddInventory));
}

// Checks

void CardSaleCheck(InventoryItems& cards)
{
    // Takes out of the list the cards that IsSpare rejects, so they are not offered while the side
    // panel is open.
    std::erase_if(cards, std::not_fn(&InventoryItem::IsSpare));
}

void ResourceSaleCheck(InventoryItems& pieces)
{
    // Removes nothing and only changes the order: by resource type, then by item ID. The boxes are
    // no longer kept in front by BoxesFirst's grouping.
    SortBy(pieces, [](const InventoryItem& item) { return std::pair(item.As<BRResourceInfo>()->Type1, item.itemID); });
}

// In the order of ETAP_TYPE.
const std::array<InventoryTab, 7> Tabs{{
    {.owned = [] { return BoxesFirst(HeldResources(HERO_PIECE)); },
     .emptyText = "inventory.empty.pieces"_text,
     .side = InventorySide::Decomposition,
     .check = ResourceSaleCheck,
     .refusal = Error_NotPieceDecompositionEnoughtResource,
     .groupsCount = false},
    {.owned = Equipment,
     .filter = [] { return FilterOf(BMUserInfo::GetWeaponFilterData(WeaponFilterData::SAVE_INDEX::WEAPON)); },
     .emptyText = "inventory.empty.equipment"_text,
     .side = InventorySide::AmountSale,
     .refusal = Error_NotWeaponSellEnoughResource},
    {.owned = [] { return ItemsOf(BMUserInfo::GetArtifactList()); },
     .filter = [] { return FilterOf(BMUserInfo::GetWeaponFilterData(WeaponFilterData::SAVE_INDEX::ARTIPACT)); },
     .emptyText = "inventory.empty.artifacts"_text,
     .capacity = [] { return std::int64_t{BMUserInfo::GetArtifactInventoryMax()}; },
     .showsWearers = &InventoryEquipedHeroVisibleData::artifact,
     .side = InventorySide::CardSale,
     .check = CardSaleCheck,
     .refusal = Error_ArtifactSellVaildEquipUnitUID},
    {.owned = [] { return BoxesFirst(HeldResources(ETC)); },
     .emptyText = "inventory.empty.others"_text,
     .side = InventorySide::AmountSale,
     .refusal = Error_EtcSellNotEnoughResource,
     .sellsByGrade = false,
     .groupsCount = false,
     .groupsPrice = false},
    {.owned = SceneCards,
     .filter = [] { return FilterOf(BMUserInfo::GetSceneCardFilterData()); },
     .emptyText = "inventory.empty.cards"_text,
     .capacity = PlacesForCards,
     .showsWearers = &InventoryEquipedHeroVisibleData::scenecard,
     .side = InventorySide::CardSale,
     .check = CardSaleCheck,
     .refusal = Error_SceneCardSellVaildEquipUnitUID,
     .groupsCount = false},
    {.owned = [] { return ItemsOf(BMUserInfo::GetAccessoryList()); },
     .filter = [] { return FilterOf(BMUserInfo::GetAccessoryFilterData()); },
     .emptyText = "inventory.empty.accessories"_text,
     .capacity = [] { return BMUserInfo::GetResourceValue(ResourceType::Accessory_Inven_Max); },
     .showsWearers = &InventoryEquipedHeroVisibleData::accessory,
     .side = InventorySide::CardSale,
     .check = CardSaleCheck,
     .refusal = Error_AccessorySellVaildEquipUnitUID},
    {.owned = [] { return HeldResources(EXCLUSIVE_LOOK_ITEM); },
     .filter = [] { return FilterOf(BMUserInfo::GetExclusiveLookItemFilterData()); },
     .emptyText = "inventory.empty.looks"_text,
     .side = InventorySide::AmountSale,
     .refusal = Error_NotWeaponSellEnoughResource},
}};

} // namespace

// The reference points into a constant table that lasts as long as the program, so it may be kept.
const InventoryTab& TabOf(ETAP_TYPE type)
{
    // The value of the type is the index, so a new tab must stand in the table at its place in
    // ETAP_TYPE. A value outside the table makes at() throw std::out_of_range.
    return Tabs.at(static_cast<std::size_t>(type));
}
