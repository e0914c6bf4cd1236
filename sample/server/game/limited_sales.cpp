/*
 * Opens sales that last for a limited time, once their condition is met, and keeps track of
 * whether their popup has been shown.
 */
#include "base/record_lists.h"
#include "base/records/account/br_log_in_ack05.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/records/shops/br_sell_limit.h"
#include "content/rows/shop_rows.h"
#include "content/tables/table_store.h"
#include "data/player/offers/shop.h"
#include "sample/server/core/catalogue.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/shops.h"

namespace Server {

namespace {

constexpr std::int32_t FirstSale = 4001;

// With its popup marked as shown, or the client would offer it again.
void OpenSale(std::int32_t goodsUID)
{
    const auto goods = FindBy(Catalogue().vecShopInfo, &BRScriptShopInfo::GoodsUID, goodsUID);
    Require(goods != nullptr);
    // The end is fixed at the opening, sellLimitHour hours from now. Marking the popup later
    // doesn't move it.
    BMUserInfo::AddSellLimit(Ref<BRSellLimit>::Of({goodsUID, true, Now().AddHours(goods->sellLimitHour)}));
}

} // namespace

HANDLER(OpenEventGoods, std::int32_t goodsUID)
{
    const auto sale = FindBy(BMResource::tables->shopScriptInfo, &ScriptShopInfo::goodsUID, goodsUID);
    const auto open = BMUserInfo::GetSellLimitInfo(goodsUID);
    // An open sale passes only while its popup is unmarked, so repeating the request is refused.
    Require(sale && (open ? !open->POPUPEnable : sale->CheckOpenCondition()));
    if (open)
        open->POPUPEnable = true;
    else
        OpenSale(goodsUID);
    Reply(Changes());
}

WHEN(MadeVeteran)
{
    OpenSale(FirstSale);
}

} // namespace Server
