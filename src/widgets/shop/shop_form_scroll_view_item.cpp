/*
 * Runs one goods cell: it draws the price and state, and leads a press to the right purchase step.
 * Init keeps the goods that all handlers read. Purchases, new records and a new day lead back to
 * the virtual Init, so a derived cell redraws its own parts as well.
 */
#include "widgets/shop/shop_form_scroll_view_item.h"

#include "base/records/shops/br_script_shop_info.h"
#include "content/texts/bm_string.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/graphic.h"
#include "framework/actions/goods_purchase.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/purchases.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/shop/goods_labels.h"

COMPONENT(ShopFormScrollViewItem)

namespace {

constexpr std::int32_t SaleClosedText = 30166;

// Holds for store products in two forms only. A shop without a row gives false, and its goods go
// straight to the purchase question.
bool ShowsDetailFirst(const BRScriptShopInfoEx& goods)
{
    using enum ShopFormDef::ShopForm;
    const auto form = BMResource::GetShopFormDefInfo(goods.info->ShopUID);
    return goods.IsStoreProduct() && form && (form->shopFormID == ToInt(EVENT_PACKAGE) || form->shopFormID == ToInt(DAILY));
}

} // namespace

void ShopFormScrollViewItem::Init(Ref<BRScriptShopInfoEx> info)
{
    // The parameter is a reference of its own, so Init(shopInfo) may replace the member that it
    // was called with.
    shopInfo = std::move(info);
    purchaseBtn->SetUsable(shopInfo->CheckBuy());
    GoodsLabels::ShowPrice(price, shopInfo);
    ShowPart(rateBtn, bool(GoodsPurchase::PiecePackOf(*shopInfo)));

    // A gift is the next step.
    if (shopInfo->IsFree()) {
        // Amber needs an open sale too, whereas the button's usable state above depends on
        // CheckBuy alone.
        purchaseBtn->Target()->SetColor(Color::Named(IsBuyable() ? "amber" : "slate"));
        price->SetTextColor(Color::Named(IsBuyable() ? "onAmber" : "white"));
    }
}

bool ShopFormScrollViewItem::IsBuyable() const
{
    return shopInfo->CheckBuy() && shopInfo->CheckOpenSale();
}

void ShopFormScrollViewItem::Purchase()
{
    // Tested at the press, because the sale can end while the cell is on screen.
    if (!shopInfo->IsInSalePeriod()) {
        const auto notice = BMPopupBox::ShowMessage(BMString::GetString(SaleClosedText));
        // Owned by the program and not by the cell, so the way to the menu still works if the cell
        // is gone by then.
        notice->subjectConfirm.Subscribe(&Owner::Program(), [] { BMScene::LoadScene(SceneType::EMenu); });
    } else if (ShowsDetailFirst(*shopInfo)) {
        GoodsPurchase::ShowDetail(shopInfo);
    } else {
        GoodsPurchase::Ask(shopInfo, shopInfo->info->countControllable == 1);
    }
}

void ShopFormScrollViewItem::Start()
{
    // Start can run before the cell has goods, and each handler below reads them.
    const auto hasGoods = [this] { return bool(shopInfo); };
    purchaseBtn->OnPress().Where(hasGoods).Subscribe(this, [this] { Purchase(); });
    GameServer::OnBuyShopGoodsAck().Where(hasGoods).Subscribe(this, [this](std::int32_t goodsUID) {
        // The reply comes for any goods; only the cell that shows them draws again.
        if (goodsUID == shopInfo->info->GoodsUID)
            Init(shopInfo);
    });
    // A purchase whose reply was lost has counted, and a new day renews the limits.
    OnNewRecords().Merge(OnNewDay()).Where(hasGoods).Subscribe(this, [this] { Init(shopInfo); });
    // Last but for the optional button, so that cells without it still have the handlers above.
    if (!rateBtn)
        return;
    rateBtn->OnPress().Where(hasGoods).Subscribe(this, [this] {
        // Looked up at the press, since the cell may have been given other goods after Start.
        if (const auto pack = GoodsPurchase::PiecePackOf(*shopInfo))
            GoodsPurchase::ShowPiecePackRatio(*pack);
    });
}
