#include "framework/actions/limited_sale.h"

#include "content/rows/shop_rows.h"
#include "data/rules/shops/shops.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"

bool CheckLimitShopOpen(GoodsOpenClientType openType, Owner* screen, RequestGuard& guard)
{
    auto& session = BRNetGameServer::Instance();
    const auto sale = BMResource::CheckGoodsOpenClient(openType);
    return sale && guard.Send(
                       screen, [&] { session.proxy.OpenEventGoodsReq(sale->goodsUID); }, session.OnOpenEventGoodsAck(),
                       [sale] { ShowLimitedSale(sale->goodsUID); });
}

void ShowLimitedSale(std::int32_t goodsUID)
{
    const auto sale = Ref<PBLimitSaleShop>::Make();
    sale->goodsUID = goodsUID;
    BMPopupBox::ShowPopupBox(sale);
}
