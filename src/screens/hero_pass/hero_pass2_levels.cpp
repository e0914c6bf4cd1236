#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/resources.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/goods_purchase.h"
#include "framework/element_holders.h"
#include "framework/popup_args/hero_pass.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "screens/hero_pass/pass_progress.h"
#include "screens/hero_pass/pass_track.h"
#include "widgets/cells/resource_reward.h"

namespace {

constexpr std::int32_t PurchaseTitleText = 79;

// What reaches the next level; none where that can't be bought.
std::optional<BMUserInfo::HeroPassPointPurchase> PointsOnOffer(std::int32_t passType)
{
    return PassProgress::IsOver(passType) ? std::nullopt
                                          : BMUserInfo::TryGetHeroPass2PointBuyCostInfoWithNextClearPoint(passType);
}

} // namespace

// Stands on the next level, with the price of the points that are lacking.
class HeroPass2EventPointBuyButton : public Component {
public:
    Link<ResourceReward> price;
    Link<Button> buyBtn;
    Link<Image> back;
    FIELDS_OF(Component, price, buyBtn, back)

    void Init(std::int32_t type)
    {
        passType = type;
        back->SetColor(BMResource::GetHeroPass2MainColor(passType));
        const auto offer = PointsOnOffer(passType);
        Object()->Show(offer.has_value());
        if (offer)
            price->Init(offer->info->GetCost(offer->buyCount));
    }

protected:
    void Start() override
    {
        buyBtn->OnPress().Subscribe(this, [this] {
            if (GoodsPurchase::IsUnderWay())
                return;
            const auto purchase = Ref<PBBuyHeroPass2Point>::Make();
            purchase->passType = passType;
            BMPopupBox::ShowPopupBox(purchase);
        });
    }

private:
    std::int32_t passType = -1;
};
COMPONENT(HeroPass2EventPointBuyButton)

// A level of a second pass.
class HeroPass2ScrollViewItem : public PassLevel {
public:
    Link<HeroPass2EventPointBuyButton> pointBuyBtn;
    Link<Pair2SceneObjectUI> pointNumberUI; // the badge of the threshold, and its label
    FIELDS_OF(PassLevel, pointBuyBtn, pointNumberUI)

protected:
    void Draw() override
    {
        PassLevel::Draw();
        const HeroPassMissionList& level = *missionInfo;
        for (const auto& part : {pointNumberUI->obj1, pointNumberUI->obj2})
            part->Get<Graphic>()->SetColor(BMResource::GetHeroPass2MainColor(level.passType));
        ShowRewards(BMResource::GetHeroPass2NormalReward(level.RewardGroup1),
                    BMResource::GetHeroPass2SpeicialRewards(level.RewardGroup2), level.SpecialDisplay > 0);
        ShowCheckerboard(itemIndex % 2 != 0);

        const std::int32_t points = BMUserInfo::GetHeroPass2EventPoint(level.passType);
        if (BMResource::GetHeroPass2NextClearPoint(level.season, level.passType, points) == level.ClearVal)
            pointBuyBtn->Init(level.passType);
        else
            pointBuyBtn->Object()->Show(false);
    }
};
COMPONENT(HeroPass2ScrollViewItem)

// The question before those points are bought.
class PopupBoxBuyHeroPass2Point : public PopupBoxBase {
public:
    Link<Button> closeBtn, buyBtn;
    Link<BCTMPro> titleText, itemText, countDesc;
    Link<ResourceReward> reward, cost, userResourceCount;
    std::int32_t limitMaxBuyCount = 100;
    FIELDS_OF(PopupBoxBase, closeBtn, buyBtn, titleText, itemText, countDesc, reward, cost, userResourceCount, limitMaxBuyCount)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBuyHeroPass2Point>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        buyBtn->OnPress().Subscribe(this, [this] {
            if (GoodsPurchase::Send(goodsUID, count))
                CloseSelf();
        });
        const auto draw = [this] {
            const auto offer = PointsOnOffer(arg->passType);
            offer ? ShowOffer(*offer) : CloseSelf();
        };
        KeepDrawn(this, draw, GameServer::OnBuyShopGoodsAck());
        PassProgress::OnceOver(arg->passType).Subscribe(this, [this] { CloseSelf(); });
    }

private:
    void ShowOffer(const BMUserInfo::HeroPassPointPurchase& offer)
    {
        const BRScriptShopInfoEx& goods = *offer.info;
        goodsUID = goods.info->GoodsUID;
        count = std::min(limitMaxBuyCount, offer.buyCount);
        const auto points = goods.GetReward().front();
        const auto price = goods.GetCost(count);
        reward->Init(points);
        cost->Init(price);
        userResourceCount->Init(BMUserInfo::GetResourceInfo(*price));
        titleText->SetStringID(PurchaseTitleText);
        itemText->SetText(BMResource::GetResourceName(points), points->Value1);
        countDesc->SetText(count);
    }

    Ref<PBBuyHeroPass2Point> arg;
    std::int32_t goodsUID = -1, count = 0;
};
COMPONENT(PopupBoxBuyHeroPass2Point)
