/*
 * Sells goods for a game resource, either one at a time or in a number picked on the chooser.
 * Start draws the reward once and hands ShowTerms to KeepDrawn together with the purchase
 * acknowledgement, since the owned amount and the limit move as the player buys. A change of the
 * count goes to ShowTotal, which puts the price of that many into `cost`. Buy then reads the same
 * `cost` and count, so what is sent matches what was last drawn. The argument has to be stored by
 * InitPopupbox before Start runs.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/shop.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/actions/goods_purchase.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/shop/goods_labels.h"
#include "widgets/small/count_chooser.h"

namespace {

constexpr std::int32_t PurchaseTitleText = 79;
constexpr std::int32_t HeroPiecesNoticeText = 28801;
// Caps the chooser, however many purchases are left: with 250 available the limit is 100, with 30
// it is 30.
constexpr std::int32_t MostAtOnce = 100;

} // namespace

// Buys goods for the game's currency: one, or as many as the player chooses.
class PopupBoxBuyShopItem : public PopupBoxBase {
public:
    Link<BCTMPro> titleText, itemText, subTitleText, subNotice;
    Link<ResourceReward> reward, cost, userResourceCount;
    Link<ResourceRewardScrollView> contents; // in place of `reward`, for goods that give several things
    Link<Button> buyBtn, closeBtn, closeBtn2;
    Link<Label> buyText;
    Link<CountChooser> countObj;
    Link<SceneObject> priceRows; // which a gift doesn't need
    FIELDS_OF(PopupBoxBase, titleText, itemText, subTitleText, subNotice, reward, cost, userResourceCount, contents, buyBtn,
              buyText, closeBtn, closeBtn2, countObj, priceRows)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBuyShopItem>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        CloseOnPress(closeBtn2);
        buyBtn->OnPress().Subscribe(this, [this] { Buy(); });

        titleText->SetText(BMString::GetString(PurchaseTitleText));
        ShowReward();
        // Has to come before the terms are drawn: ShowTerms and ShowTotal ask `priceRows` whether
        // there is a price, and don't test the goods again.
        priceRows->Show(!arg->goodsInfo->IsFree());
        if (!priceRows->IsOn()) {
            subTitleText->SetStringID("shop.gift"_text);
            buyText->SetText(BMString::GetString("collect"_text));
        }

        // The subtitle and the chooser exclude each other, so the gift wording set above is seen
        // only where no count can be chosen.
        subTitleText->Object()->Show(!arg->countControlAble);
        countObj->Object()->Show(arg->countControlAble);
        KeepDrawn(this, [this] { ShowTerms(); }, GameServer::OnBuyShopGoodsAck());
        countObj->count.Subscribe(this, [this](std::int32_t count) { ShowTotal(count); });
    }

private:
    void ShowReward()
    {
        const auto rewards = arg->goodsInfo->GetReward();
        if (rewards.empty())
            return;
        // The number of real rewards decides on the bundle view, while the list in it is filled
        // from the display rewards.
        if (rewards.size() > 1)
            return ShowBundle();
        const auto first = rewards.front();
        reward->Init(first);
        itemText->SetText(BMResource::GetResourceName(first), first->Value1);
        // Compares the cost of two with twice the cost of one. If one costs 10 and two cost 25,
        // then 25 > 20 and the price rises; at 20 it is flat. A rising price takes the notice over
        // from the one for hero pieces.
        const bool rises = arg->goodsInfo->GetCost(2)->Value1 > 2 * arg->goodsInfo->GetCost()->Value1;
        subNotice->SetStringID(rises ? "shop.rising"_text : HeroPiecesNoticeText);
        subNotice->Object()->Show(arg->countControlAble && (rises || first->Type1 == ToInt(ResourceType::UnitPieces)));
    }

    void ShowBundle()
    {
        reward->Object()->Show(false);
        contents->Object()->Show(true);
        contents->SetItemList(arg->goodsInfo->GetDisplayReward());
        itemText->SetStringID("value"_text);
        itemText->SetText(BMUserInfo::GetGoodsTitle(*arg->goodsInfo));
    }

    // Price and limit follow the player's purchases.
    void ShowTerms()
    {
        if (priceRows->IsOn())
            userResourceCount->Init(BMUserInfo::GetResourceInfo(*arg->goodsInfo->GetCost()));
        if (arg->countControlAble)
            countObj->Init(std::min(arg->goodsInfo->GetNumberOfAvailablePurchases(), MostAtOnce));
        // Lifts a count of 0 to 1 and leaves a 7 as it is. Buy sends this count even when the
        // chooser is hidden.
        countObj->count.Set(std::max(countObj->count.Value(), 1));
        // Called directly, so that the total doesn't depend on the subscription to the count,
        // which Start adds only after KeepDrawn.
        ShowTotal(countObj->count.Value());
    }

    void ShowTotal(std::int32_t count)
    {
        buyBtn->SetUsable(count != 0);
        if (priceRows->IsOn())
            cost->Init(arg->goodsInfo->GetCost(count));
    }

    void Buy()
    {
        // ShowTotal doesn't fill `cost` for a gift, hence the check for null. If SkinGems fall
        // short of the total, the player is led to buy that resource and this box closes. Other
        // resources go straight to Send, and if that returns false the box stays open.
        const auto total = cost->brResourceInfo;
        if (total && total->Type1 == ToInt(ResourceType::SkinGems) && !BMUserInfo::CompareResourceValue(*total))
            BMPopupBox::ShowDirectBuyGoods(*total, {.countControllAble = true});
        else if (!GoodsPurchase::Send(arg->goodsInfo->info->GoodsUID, countObj->count.Value()))
            return;
        CloseSelf();
    }

    Ref<PBBuyShopItem> arg;
};
COMPONENT(PopupBoxBuyShopItem)
