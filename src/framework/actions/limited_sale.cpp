#include "framework/actions/limited_sale.h"

#include "content/rows/shop_rows.h"
#include "data/rules/shops/shops.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"
#include "net/game_server/shops.h"
#include "net/protocol/game/shops.h"
#include "net/session/request_guard.h"

bool CheckLimitShopOpen(GoodsOpenClientType openType, Owner* screen, RequestGuard& guard)
{
    const auto sale = BMResource::CheckGoodsOpenClient(openType);
    return sale && guard.Send(
                       screen, [&] { GameServer::OpenEventGoodsReq(sale->goodsUID); }, GameServer::OnOpenEventGoodsAck(),
                       [sale] { ShowLimitedSale(sale->goodsUID); });
}

void ShowLimitedSale(std::int32_t goodsUID)
{
    const auto sale = Ref<PBLimitSaleShop>::Make();
    sale->goodsUID = goodsUID;
    BMPopupBox::ShowPopupBox(sale);
}
