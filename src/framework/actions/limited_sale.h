#pragma once

#include "base/enums/rewards/goods_open_client_type.h"

#include <cstdint>

// Has the server open the limited sale of that occasion, if one is due, and then shows it; to a player who has gone on by then,
// in the hub. True if it was asked.
bool CheckLimitShopOpen(GoodsOpenClientType openType);
// The one that still waits for the hub. False if there is none.
bool ShowMissedLimitedSale();

// Whether the sale runs, and the player can still buy it.
bool IsLimitedSaleOpen(std::int32_t goodsUID);
void ShowLimitedSale(std::int32_t goodsUID);
