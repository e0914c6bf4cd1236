/*
 * Answers two requests with the account's one merchant. He is renewed only when a request finds
 * his time up: an NPC is then drawn, his time set and his goods listed anew in the same record.
 */
#include "base/record_lists.h"
#include "base/records/shops/br_packman.h"
#include "base/records/shops/br_packman_goods.h"
#include "content/rows/shop_rows.h"
#include "content/tables/row_search.h"
#include "content/tables/table_store.h"
#include "data/rules/shops/shops.h"
#include "sample/server/core/chance.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

// When a merchant's time is up the next one comes, with all his goods.
Ref<BRPackman> PresentMerchant()
{
    const auto merchant = Own<BRPackman>();
    if (merchant->tmReset > Now())
        return merchant;

    // Raised before the filter compares with it: a record at level 0 draws among the merchants of
    // level 1.
    merchant->Level = std::max(merchant->Level, 1);
    const auto candidates =
        Filtered(BMResource::tables->packmanNPCInfo, [&](const auto& row) { return row.packmanLevel == merchant->Level; });
    merchant->NpcUID = Draw(candidates, &PackmanNPCInfo::frequency)->npcUID;
    // Counted from now, not from the old time, so a long absence brings one change.
    merchant->tmReset = Now().AddMinutes(BMResource::GetPackmanLevelInfo(*merchant)->resetTime);
    merchant->vecGoods.clear();
    for (const auto& [uid, goods] : BMResource::tables->packmanGoodsInfo)
        if (goods->npcUID == merchant->NpcUID)
            merchant->vecGoods.push_back(Ref<BRPackmanGoods>::Of({.ShopOpenEnable = 1, .GoodsUID = uid}));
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

} // namespace Server
