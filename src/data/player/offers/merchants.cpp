/*
 * Keeps the travelling merchant and the ordeal tower's shop in the shared player state. The
 * merchant's goods live inside his record, so AddPackMan has to store one before goods are looked
 * up, listed or changed.
 */
#include "data/player/offers/merchants.h"

#include "base/record_lists.h"
#include "base/records/shops/br_ordeal_tower_shop.h"
#include "base/records/shops/br_packman.h"
#include "base/records/shops/br_packman_goods.h"
#include "data/player/player_state.h"

namespace BMUserInfo {

void AddPackMan(const Ref<BRPackman>& packman)
{
    State().packman = packman;
}

Ref<BRPackman> GetPackman()
{
    return State().packman;
}

Ref<BRPackmanGoods> GetPackmanGoodInfo(std::int32_t goodsUID)
{
    return FindBy(State().packman->vecGoods, &BRPackmanGoods::GoodsUID, goodsUID);
}

std::vector<Ref<BRPackmanGoods>> GetPackmanGoodList()
{
    return Filtered(State().packman->vecGoods, [](const BRPackmanGoods& goods) { return goods.ShopOpenEnable != 0; });
}

void SetPackmanGoodsInfo(const Ref<BRPackmanGoods>& goods)
{
    // Goods already known are updated through SetData, so holders of that record see the change.
    // Goods with a new GoodsUID join the list.
    if (const auto stored = GetPackmanGoodInfo(goods->GoodsUID))
        stored->SetData(*goods);
    else
        State().packman->vecGoods.push_back(goods);
}

void AddOrdealTowerShop(const Ref<BROrdealTowerShop>& shop)
{
    State().ordealShopTowerInfo = shop;
}

Ref<BROrdealTowerShop> GetOrdealTowerShop()
{
    return State().ordealShopTowerInfo;
}

} // namespace BMUserInfo
