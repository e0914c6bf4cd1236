/*
 * Fills a goods cell from its goods record. Init stores the record through the base form, fills
 * those shared parts that the template links, and calls ShowOwnParts last, so a derived kind draws
 * over finished shared parts. Derived kinds read the rewards on display through FirstReward and
 * TotalOf.
 */
#include "screens/shop/shop_goods_cell.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/resources.h"
#include "data/rules/shops/shops.h"
#include "engine/core/numbers.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(ShopEventPackageScrollViewItem)
COMPONENT(ShopEventPackageScrollView)
COMPONENT(ShopGoodsCell)

void ShopEventPackageScrollViewItem::Init(const Ref<BRResourceInfo>& resource)
{
    goods->Init(resource);
    if (goodsNameText)
        goodsNameText->SetText(BMResource::GetResourceName(resource));
}

void ShopGoodsCell::Init(Ref<BRScriptShopInfoEx> info)
{
    // This must come first: info is moved away here, and everything below reads shopInfo.
    ShopFormScrollViewItem::Init(std::move(info));
    ShowMarks();
    if (titleText)
        titleText->SetText(BMUserInfo::GetGoodsTitle(*shopInfo));
    if (titleDescText)
        titleDescText->SetStringID(shopInfo->info->titleDesc);
    if (banner && shopInfo->info->image != -1)
        ShowBanner();
    if (buyCountText)
        GoodsLabels::ShowBuyCount(buyCountText, *shopInfo, BuyCountForm());
    if (soldOutText)
        soldOutText->SetText(GoodsLabels::SoldOut(*shopInfo));
    if (scrollView)
        scrollView->SetItemList(shopInfo->GetDisplayReward());
    ShowOwnParts();
}

void ShopGoodsCell::ShowMarks()
{
    // In the order of the shopType, from 1.
    std::int32_t type = 0;
    // The count goes up for an unlinked mark too, so limitObj stays type 3 even without hotObj. A
    // shopType of 3 shows limitObj alone, and 0 or 5 hides all four.
    for (const auto& mark : {newObj, hotObj, limitObj, eventObj})
        if (++type; mark)
            mark->Show(shopInfo->info->shopType == type);
    ShowPart(soldOutObj, !shopInfo->CheckBuy());
}

void ShopGoodsCell::ShowBanner()
{
    BMResource::SetGoodsPackageSprite(shopInfo->info->image, banner);
}

Ref<BRResourceInfo> ShopGoodsCell::FirstReward(ResourceType type) const
{
    return FindBy(shopInfo->GetDisplayReward(), &BRResourceInfo::Type1, ToInt(type));
}

std::int32_t ShopGoodsCell::TotalOf(ResourceType type) const
{
    const auto isOfType = [type](const BRResourceInfo& reward) { return reward.Type1 == ToInt(type); };
    // Amounts of 10 and 5 of the type beside 7 of another give 15, and no match gives 0.
    return Saturate32(SumOf(Filtered(shopInfo->GetDisplayReward(), isOfType), &BRResourceInfo::Value1));
}
