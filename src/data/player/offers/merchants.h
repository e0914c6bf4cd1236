#pragma once

#include "engine/core/ref.h"

struct BROrdealTowerShop;
struct BRPackman;
struct BRPackmanGoods;

// The travelling merchant and the ordeal tower's shop.
namespace BMUserInfo {

void AddPackMan(const Ref<BRPackman>& packman);
Ref<BRPackman> GetPackman();
Ref<BRPackmanGoods> GetPackmanGoodInfo(std::int32_t goodsUID);
// The goods that are on offer.
std::vector<Ref<BRPackmanGoods>> GetPackmanGoodList();
// Changes the merchant's record of these goods in place, or appends this one.
void SetPackmanGoodsInfo(const Ref<BRPackmanGoods>& goods);

void AddOrdealTowerShop(const Ref<BROrdealTowerShop>& shop);
Ref<BROrdealTowerShop> GetOrdealTowerShop();

} // namespace BMUserInfo
