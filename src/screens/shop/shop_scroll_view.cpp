/*
 * Builds the mixed goods list, with a cell template for each kind of goods. CreateItemAsset picks
 * the template by goods type; InitItem then fills the cell, which runs ShowOwnParts, and only
 * afterwards tells it its place. Derived cells extend ShowOwnParts and call the inherited one
 * first.
 */
#include "screens/shop/shop_scroll_view.h"

#include "base/colors.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "content/rows/shop_form_def.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/goods_purchase.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(ShopScrollViewItem)
COMPONENT(ShopScrollView)

void ShopScrollViewItem::Purchase()
{
    GoodsPurchase::Ask(shopInfo, countAble);
}

void ShopScrollViewItem::ShowOwnParts()
{
    // Only the first reward is drawn here. An empty list leaves the part as it was.
    if (const auto rewards = shopInfo->GetDisplayReward(); reward && !rewards.empty()) {
        reward->Init(rewards.front());
        // Cash anywhere among the rewards colours the text, not just in first place.
        if (FirstReward(ResourceType::Cash))
            reward->SetTextColor(BromExtentions::pink_br);
    }
    if (bonusRewardObj)
        ShowBonus();
}

// The gift that comes with bought diamonds.
void ShopScrollViewItem::ShowBonus()
{
    // EventCash counts as a bonus only beside Cash: Cash 100 with EventCash 20 shows 20, while
    // EventCash alone hides the part.
    const auto bonus = FirstReward(ResourceType::Cash) ? FirstReward(ResourceType::EventCash) : nullptr;
    bonusRewardObj->Show(bool(bonus));
    if (!bonus)
        return;
    bonusRewardIcon->SetIconType(bonus->Type1, -1, -1);
    bonusRewardCount->SetText(bonus->Value1);
}

// With its contents, and a button to their details.
class ShopScrollViewItemPackage : public ShopScrollViewItem {
public:
    Link<Button> tooltipBtn;
    FIELDS_OF(ShopScrollViewItem, tooltipBtn)

protected:
    void Start() override
    {
        ShopScrollViewItem::Start();
        // shopInfo is read at the press, so a cell that was filled again opens its present goods.
        tooltipBtn->OnPress().Subscribe(this, [this] { GoodsPurchase::ShowDetail(shopInfo); });
    }

    void ShowOwnParts() override
    {
        ShopScrollViewItem::ShowOwnParts();
        tooltipBtn->SetUsable(shopInfo->CheckBuy());
    }
};
COMPONENT(ShopScrollViewItemPackage)

// A numbered step, which is locked until its condition is met.
class ShopScrollViewItemRelayPackage : public ShopScrollViewItem {
public:
    Link<BCTMPro> indexText;
    Link<SceneObject> nextArrow, openAble;
    FIELDS_OF(ShopScrollViewItem, indexText, nextArrow, openAble)

    void SetPlace(std::int32_t index, bool lastIndex) override
    {
        indexText->SetText(index);
        nextArrow->Show(!lastIndex);
    }

protected:
    void Start() override
    {
        ShopScrollViewItem::Start();
        // The reply isn't filtered by goods, so this step is redrawn when another one is bought
        // too.
        GameServer::OnBuyShopGoodsAck().Subscribe(this, [this] { ShowOwnParts(); });
    }

    void ShowOwnParts() override
    {
        ShopScrollViewItem::ShowOwnParts();
        // openAble is on while CheckOpenSale is false, so it marks the locked state.
        openAble->Show(!shopInfo->CheckOpenSale());
        purchaseBtn->SetUsable(IsBuyable());
    }
};
COMPONENT(ShopScrollViewItemRelayPackage)

const SceneObject& ShopScrollView::CreateItemAsset(const Ref<BRScriptShopInfoEx>& goods)
{
    using enum ShopFormDef::ShopGoodsType;
    switch (static_cast<ShopFormDef::ShopGoodsType>(goods->info->goodsType)) {
    case SUBSCRIPTION_SALE: return *monthlyDealGoods;
    case SUBSCRIPTION_SALE_2: return *monthly2DealGoods;
    case RANKUP_PACKAGE_1: return *rankUp1DealGoods;
    case RANKUP_PACKAGE_2: return *rankUp2DealGoods;
    // Odd and even indexes alternate between the two templates: 3 takes relayPackage1, 4 takes
    // relayPackage2.
    case RELAY_PACKAGE: return goods->index % 2 == 1 ? *relayPackage1 : *relayPackage2;
    default: return *normalGoods;
    }
}

void ShopScrollView::InitItem(Link<ShopScrollViewItem> cell, const Ref<BRScriptShopInfoEx>& goods, std::int32_t index)
{
    cell->Init(goods);
    // The list counts from 0 and places from 1. With maxCount 5, index 4 becomes place 5 and is
    // the last, so a relay cell hides its arrow. While maxCount is -1, no place is the last.
    cell->SetPlace(index + 1, maxCount == index + 1);
}
