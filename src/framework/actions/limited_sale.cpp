/*
 * Asks the server to open a limited sale and shows its popup once the reply is in.
 * CheckLimitShopOpen sends the request through a guard, and the callbacks leave the goods uid in
 * the shared state. ShowMissedLimitedSale takes it from there, either straight from the reply or
 * when called later, and shows the sale if it still runs.
 */
#include "framework/actions/limited_sale.h"

#include "base/enums/scene_type.h"
#include "base/records/shops/br_sell_limit.h"
#include "content/rows/shop_rows.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/shops/shops.h"
#include "engine/core/managed.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/shops.h"
#include "net/protocol/game/shops.h"
#include "net/session/request_guard.h"

namespace {

constexpr std::int32_t NoSale = -1;

struct State {
    RequestGuard opening;
    std::int32_t missed = NoSale;
};
Managed<State> state;

} // namespace

bool CheckLimitShopOpen(GoodsOpenClientType openType)
{
    const auto sale = BMResource::CheckGoodsOpenClient(openType);
    if (!sale)
        return false;
    // The server tells only once. After a lost reply the next login knows whether the sale is open.
    const auto keep = [goodsUID = sale->goodsUID] { state->missed = goodsUID; };
    // The screen count is taken at sending. A reply that finds another screen than the hub, or a
    // scene change under way, leaves the uid stored for ShowMissedLimitedSale.
    const auto tell = [keep, screen = BMScene::ChangeCount()] {
        keep();
        const bool fits = screen == BMScene::ChangeCount() || BMScene::CurrentScene() == SceneType::EMenu;
        if (fits && !BMScene::isMoveScene())
            ShowMissedLimitedSale();
    };
    return state->opening.Send(
        &Owner::Program(), [&] { GameServer::OpenEventGoodsReq(sale->goodsUID); }, GameServer::OnOpenEventGoodsAck(), tell, keep);
}

bool ShowMissedLimitedSale()
{
    // Taking the uid out resets it to NoSale, so a second call shows nothing, and a sale that has
    // closed meanwhile is dropped.
    const std::int32_t goodsUID = std::exchange(state->missed, NoSale);
    if (goodsUID == NoSale || !IsLimitedSaleOpen(goodsUID))
        return false;
    ShowLimitedSale(goodsUID);
    return true;
}

bool IsLimitedSaleOpen(std::int32_t goodsUID)
{
    const auto goods = BMUserInfo::GetShopInfo(goodsUID);
    const auto sale = BMUserInfo::GetSellLimitInfo(goodsUID);
    // A uid without shop goods or without a limit record counts as closed.
    return goods && goods->CheckBuy() && sale && !BromExtentions::IsTimeOver(sale->CloseDate);
}

void ShowLimitedSale(std::int32_t goodsUID)
{
    const auto sale = Ref<PBLimitSaleShop>::Make();
    sale->goodsUID = goodsUID;
    BMPopupBox::ShowPopupBox(sale);
}
