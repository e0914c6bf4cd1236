#pragma once

#include "base/enums/rewards/goods_open_client_type.h"

class Owner;
class RequestGuard;

// Has the server open the limited sale of that occasion, if one is due, and then shows it. True if it was asked.
bool CheckLimitShopOpen(GoodsOpenClientType openType, Owner* screen, RequestGuard& guard);

void ShowLimitedSale(std::int32_t goodsUID);
