#pragma once

#include "screens/inventory/inventory_item.h"

// The sale of items of one kind. Panel and popup take the price from here, and so show the same.
namespace Sale {

std::int64_t Price(const InventoryItems& items);
// Opens the popup that asks before the sale.
void Ask(const InventoryItems& items);

} // namespace Sale
