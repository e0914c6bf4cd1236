/*
 * Leads the player from a resource he lacks to where it is sold. The BuyType of its row decides
 * between goods, shown directly or after a question, and a tab of the shop. Offer makes that
 * choice and hands the goods to its callback; its answer says whether the resource can be offered,
 * not whether a popup has opened. HasOrOffer uses that answer to fall back on an error.
 */
#include "framework/popups/purchase_popups.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/shop.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/resources.h"
#include "framework/actions/goods_purchase.h"
#include "framework/popup_args/shop.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"

namespace BMPopupBox {

namespace {

// The string ids of a question.
struct Wording {
    std::int32_t title;
    std::int32_t text;
    std::int32_t yes;
    std::int32_t no;
};
constexpr Wording GoodsOffer{79, "shop.buyMore"_text, 1358, NoButtonText};
constexpr Wording TicketOffer{42169, 42170, 42171, 42172};

bool OfferShopTab(const Ref<const ResourceInfo>& row)
{
    if (!row || row->BuyType != SoldInShopTab)
        return false;
    const auto shortcut = Ref<PBMoveShopScene>::Make();
    shortcut->shopTabIndex = row->BuyVal;
    ShowPopupBox(shortcut);
    return true;
}

void ShowGoods(const Ref<BRScriptShopInfoEx>& goods, bool countControlAble)
{
    const auto purchase = Ref<PBBuyShopItem>::Make();
    purchase->goodsInfo = goods;
    purchase->countControlAble = countControlAble;
    ShowPopupBox(purchase);
}

Ref<PBYesNo> AskBeforeGoods(const Wording& wording, std::string_view lacking, const Ref<BRScriptShopInfoEx>& goods,
                            bool countControlAble)
{
    const auto question = Ref<PBYesNo>::Make();
    question->strTitle = BMString::GetString(wording.title);
    question->strDesc = BMString::GetString(wording.text, lacking);
    question->strYesBtn = wording.yes;
    question->strNoBtn = wording.no;
    // The goods open as a second popup, after a yes. The lambda holds its own reference to them,
    // since this function has returned long before the answer.
    question->subjectYes.Subscribe(&Owner::Program(), [goods, countControlAble] { ShowGoods(goods, countControlAble); });
    ShowPopupBox(question);
    return question;
}

// A purchase that is under way may bring what is lacking, so nothing opens until it has been answered.
bool Offer(const Ref<const ResourceInfo>& row, const std::function<void(const Ref<BRScriptShopInfoEx>& goods)>& show)
{
    const auto goods = GoodsOf(row);
    // GoodsOf gives none both for a row of the tab kind and for goods that the shop doesn't have.
    // OfferShopTab tells them apart by BuyType, and answers false for the second.
    if (!goods)
        return OfferShopTab(row);
    // Goods that fail CheckBuy count as not for sale, and no shop tab is tried instead.
    if (!goods->CheckBuy())
        return false;
    if (!GoodsPurchase::IsUnderWay())
        show(goods);
    // True even if a purchase under way kept the popup from opening. With false, HasOrOffer would
    // show its error in the middle of that purchase.
    return true;
}

} // namespace

Ref<BRScriptShopInfoEx> GoodsOf(const Ref<const ResourceInfo>& row)
{
    return row && row->BuyType == SoldAsGoods ? BMUserInfo::GetShopInfo(row->BuyVal) : nullptr;
}

bool ShowDirectBuyGoods(const BRResourceInfo& resource, OfferOptions options)
{
    return ShowDirectBuyGoods(resource.Type1, resource.Type2, resource.Type3, options);
}

bool ShowDirectBuyGoods(std::int32_t type1, std::int32_t type2, std::int32_t type3, OfferOptions options)
{
    // Capturing by reference works because Offer calls this before it returns, or not at all.
    return Offer(BMResource::GetResourceInfo(type1, type2, type3), [&](const auto& goods) {
        if (options.reaffirm)
            AskBeforeGoods(GoodsOffer, BMResource::GetResourceName(type1, type2, type3), goods, options.countControllAble);
        else
            ShowGoods(goods, options.countControllAble);
    });
}

bool HasOrOffer(const BRResourceInfo& cost, BMError otherwise, OfferOptions options)
{
    if (BMUserInfo::CompareResourceValue(cost))
        return true;
    if (!ShowDirectBuyGoods(cost, options))
        ShowClientError(otherwise);
    // False also when an offer has opened: buying doesn't resume what the caller was about to do,
    // so he has to stop here.
    return false;
}

bool ShowDirectBuyWorldRaidTicket(const BRResourceInfo& cost, std::function<void()> passAction)
{
    return Offer(BMResource::GetResourceInfo(cost.GetType3Key()), [&](const auto& goods) {
        AskBeforeGoods(TicketOffer, "", goods, false)->subjectNo.Subscribe(&Owner::Program(), [passAction](std::int32_t how) {
            // The record reports how it was declined. Only the button itself counts as going on
            // without a ticket; other ways of closing leave passAction alone.
            if (how == PBYesNo::NoButton && passAction)
                passAction();
        });
    });
}

} // namespace BMPopupBox
