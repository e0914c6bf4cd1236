#include "server/calls/game/merchant.h"
#include "base/record_lists.h"
#include "base/records/shops/br_packman.h"
#include "base/records/shops/br_packman_goods.h"
#include "content/rows/shop_rows.h"
#include "content/tables/row_search.h"
#include "content/tables/table_store.h"
#include "data/player/user_rank.h"
#include "data/rules/shops/shops.h"
#include "sample/server/core/chance.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

constexpr std::int32_t RankTooLow = -9201;

void LayOutNewWares(BRPackman& merchant)
{
    // Never the one who has just been here, so that whoever pays for new goods sees others.
    const auto candidates = Filtered(BMResource::tables->packmanNPCInfo, [&](const auto& row) {
        return row.packmanLevel == merchant.Level && row.npcUID != merchant.NpcUID;
    });
    merchant.NpcUID = Draw(candidates, &PackmanNPCInfo::frequency)->npcUID;
    merchant.tmReset = Now().AddMinutes(BMResource::GetPackmanLevelInfo(merchant)->resetTime);
    merchant.vecGoods.clear();
    for (const auto& [uid, goods] : BMResource::tables->packmanGoodsInfo)
        if (goods->npcUID == merchant.NpcUID)
            merchant.vecGoods.push_back(Ref<BRPackmanGoods>::Of({.ShopOpenEnable = 1, .GoodsUID = uid}));
}

// When a merchant's time is up the next one comes, with all his goods.
Ref<BRPackman> PresentMerchant()
{
    const auto merchant = Own<BRPackman>();
    merchant->Level = std::max(merchant->Level, 1);
    if (merchant->tmReset <= Now() || merchant->tmReset > Now().AddDays(1)) // so long stays nobody but by a clock that was ahead
        LayOutNewWares(*merchant);
    return merchant;
}

} // namespace

HANDLER(GetPackmanInfo)
{
    Reply(PresentMerchant());
}

HANDLER(GetPackmanNowInfo)
{
    Reply(PresentMerchant());
}

// Whoever still stands before the last merchant may buy from him.
HANDLER(BuyPackmanGoods, std::int32_t goodsUID)
{
    const auto goods = Require(FindBy(Own<BRPackman>()->vecGoods, &BRPackmanGoods::GoodsUID, goodsUID));
    const auto row = Require(BMResource::GetPackmanGoodsInfo(goodsUID));
    Require(goods->ShopOpenEnable != 0 && goods->BuyCount < row->buyCount, BMError::Error_CloseGoods);
    Pay(*row->GetCost());
    Grant(*row->GetReward());
    ++goods->BuyCount;
    goods->tmLastBuyDate = Now();
    Reply(goods, Changes());
}

// Once his time is up, new wares cost nothing.
HANDLER(ResetPackman)
{
    const auto merchant = Require(Find<BRPackman>(AccountID())); // he has been met before
    if (merchant->tmReset > Now())
        Pay(ResourceType::TotalCash, -1, BMResource::GetPackmanLevelInfo(*merchant)->resetDiamond);
    LayOutNewWares(*merchant);
    Reply(merchant, Changes());
}

HANDLER(LevelUpPackman)
{
    const auto merchant = PresentMerchant();
    const auto next = Require(BMResource::GetPackmanNextLevelInfo(*merchant));
    Require(BMUserInfo::GetUserRank() >= next->needRank, RankTooLow);
    Pay(next->GetCost());
    merchant->Level = next->packmanLevel;
    Reply(merchant, Changes());
}

} // namespace Server
