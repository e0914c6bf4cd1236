/*
 * Presents one limited sale with its hero, rewards, price and a running countdown. Start needs
 * both the goods and the sale record, and gives up with an error if either is gone. ShowGoods
 * fills the fixed parts once, ShowTerms is kept drawn for what can change, and ShowTimeLeft runs
 * on a timer. They share `sale`, which ShowTerms renews and which the countdown and Buy read for
 * the closing time. The box closes itself once the purchase of its own goods is acknowledged.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/records/shops/br_sell_limit.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/player/server_time.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/goods_purchase.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/shops.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/shop/goods_labels.h"

namespace {

// Stands in for the hero when a row's image is -1.
constexpr std::int32_t HeroOfPlainSales = 1111;
constexpr std::int32_t BetterThanUsual = 5; // a shopType

} // namespace

// One package that is on sale for this player, for a short time.
class PopupboxLimitSaleShop : public PopupBoxBase {
public:
    Link<SceneObject> contentObj, rewardObj;
    Link<Button> buyBtn, closeBtn;
    Link<BCTMPro> titleText, descText, timerText, buyCountText;
    Link<ResourceReward> price;
    Link<UnitDetailSkeletonHelper> profile;
    Link<SceneObject> upObj; // optional
    FIELDS_OF(PopupBoxBase, contentObj, rewardObj, buyBtn, closeBtn, titleText, descText, timerText, buyCountText, price, profile,
              upObj)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBLimitSaleShop>(boxArg); }

protected:
    void Start() override
    {
        goods = BMUserInfo::GetShopInfo(arg->goodsUID);
        sale = BMUserInfo::GetSellLimitInfo(arg->goodsUID);
        // Leaves before anything is subscribed, since all the later steps use both records without
        // a check.
        if (!goods || !sale) {
            BMPopupBox::ShowClientError(BMError::Error_LimitSaleGoodsTimeOver);
            return CloseSelf();
        }
        CloseOnPress(closeBtn);
        buyBtn->OnPress().Subscribe(this, [this] { Buy(); });
        ShowGoods();
        KeepDrawn(this, [this] { ShowTerms(); });
        // StartWith gives a first tick at once, so the timer isn't left unfilled until the first
        // interval has passed.
        Interval(1).StartWith().Subscribe(this, [this] { ShowTimeLeft(); });

        GameServer::OnBuyShopGoodsAck().Subscribe(this, [this](std::int32_t goodsUID) {
            // Acknowledgements for other goods arrive here too and must not close this box.
            if (goodsUID == arg->goodsUID)
                CloseSelf();
        });
        if (!sale->POPUPEnable)
            GameServer::OpenEventGoodsReq(arg->goodsUID);
    }

private:
    void ShowGoods()
    {
        const BRScriptShopInfo& row = *goods->info;
        titleText->SetStringID(row.Title);
        descText->SetStringID(row.titleDesc);
        profile->SetUnitAnimation(row.image == -1 ? HeroOfPlainSales : row.image, UnitDetailSpineAniType::Wait, /*shadow=*/false);
        ShowPart(upObj, row.shopType == BetterThanUsual);

        // `rewardObj` is the pattern, copied into `contentObj` once for each reward, so three
        // rewards make three copies. Nothing here removes earlier copies, which is why this runs
        // from Start and not from ShowTerms.
        for (const auto& reward : goods->GetDisplayReward())
            rewardObj->Get<ResourceReward>()->CopyTo(contentObj, reward);
    }

    void ShowTerms()
    {
        // If the record has vanished by now, the last known one stays, so `sale` is never null for
        // the countdown and Buy.
        if (const auto now = BMUserInfo::GetSellLimitInfo(arg->goodsUID))
            sale = now;
        GoodsLabels::ShowPrice(price, goods);
        // A BuyCount of -1 hides the line about the limit.
        buyCountText->Object()->Show(goods->info->BuyCount != -1);
        GoodsLabels::ShowBuyCount(buyCountText, *goods, GoodsLabels::CountForm::Limit);
    }

    void ShowTimeLeft()
    {
        // Held at zero once the sale has closed: five seconds past the end would otherwise count
        // as -5. Whole days go into the hours, so two days and three hours come to 51 hours.
        const TimeSpan left = std::max(sale->CloseDate - BMUserInfo::GetTime(), TimeSpan());
        timerText->SetText(left.TotalHours(), left.Minutes(), left.Seconds());
    }

    void Buy()
    {
        // Checked again at the press, because the box can stay open beyond the end of the sale. It
        // then remains on show with the button locked.
        if (BromExtentions::IsTimeOver(sale->CloseDate)) {
            BMPopupBox::ShowClientError(BMError::Error_LimitSaleGoodsTimeOver);
            buyBtn->SetUsable(false);
        } else if (goods->IsStoreProduct()) {
            GoodsPurchase::Ask(goods, /*countControlAble=*/false);
        }
    }

    Ref<PBLimitSaleShop> arg;
    Ref<BRScriptShopInfoEx> goods;
    Ref<BRSellLimit> sale;
};
COMPONENT(PopupboxLimitSaleShop)
