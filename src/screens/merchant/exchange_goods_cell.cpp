/*
 * Fills a goods cell from reward, price and limit, and leads a press on its button through a
 * buying popup to the request. The derived cell supplies that request through Purchase, and one
 * guard shared by all such cells sends it.
 */
#include "screens/merchant/exchange_goods_cell.h"

#include "base/records/account/br_resource_info.h"
#include "data/rules/resources.h"
#include "engine/core/managed.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"

namespace {

Managed<AimedGuard> purchase;

} // namespace

void ExchangeGoodsCell::Start()
{
    buyBtn->OnPress().Subscribe(this, [this] { AskToBuy(); });
}

void ExchangeGoodsCell::Show(const Ref<BRResourceInfo>& goods, const Ref<BRResourceInfo>& price, std::int32_t limit,
                             std::int32_t bought)
{
    reward->Init(goods);
    cost->Init(price);
    titleText->SetText(BMResource::GetResourceName(goods));
    // With a limit of 5 and 3 bought, the text gets 2 and 5 and the button works. At 5 bought it
    // gets 0 and 5, the button is unusable and the sold-out mark shows.
    buyCountText->SetText(limit - bought, limit);
    buyBtn->SetUsable(bought < limit);
    soldOut->Show(bought >= limit);
}

void ExchangeGoodsCell::AskToBuy()
{
    // A cell that was never filled has no reward to offer. The guard is shared, so a purchase
    // under way from another cell also stops this one.
    if (!reward->brResourceInfo || purchase->IsBusy())
        return;
    const auto offer = Ref<PBBuyItem>::Make();
    offer->reward = reward->brResourceInfo;
    offer->cost = cost->brResourceInfo;
    // Purchase() is called now and the program owns the subscription, so the answer needs nothing
    // from this cell, which a redrawn list may have removed.
    offer->subjectBuy.Subscribe(&Owner::Program(), [send = Purchase()] { purchase->Send(send); });
    BMPopupBox::ShowPopupBox(offer);
}
