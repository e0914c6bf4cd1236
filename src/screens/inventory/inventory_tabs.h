#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/etap_type.h"
#include "data/rules/items/item_filter.h"
#include "screens/inventory/inventory_item.h"

// The panel that the side menu of a tab opens.
ENUM(InventorySide, Decomposition, AmountSale, CardSale)

// All in which the inventory's tabs differ. The scene, the side menu and the panels follow it.
struct InventoryTab {
    InventoryItems (*owned)();                       // in the order of the list
    std::optional<ItemFilter> (*filter)() = nullptr; // the saved one; a tab without this has no filter
    std::int32_t emptyText;                          // where such items come from
    std::int64_t (*capacity)() = nullptr;            // only cards have one
    bool InventoryEquipedHeroVisibleData::* showsWearers = nullptr;

    InventorySide side;
    void (*check)(InventoryItems&) = nullptr; // what becomes of the list while the side panel is open
    BMError refusal;                          // of a card that is worn, or of an amount of which all is chosen
    bool sellsByGrade = true;
    // Whether the side panel writes these as "1,000".
    bool groupsCount = true;
    bool groupsPrice = true;
};

const InventoryTab& TabOf(ETAP_TYPE type);
