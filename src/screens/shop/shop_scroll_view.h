#pragma once

#include "framework/lists/base_scroll_view.h"
#include "screens/shop/shop_goods_cell.h"
#include "widgets/cells/resource_icon_helper.h"

// A cell of the list that came before the forms. Its purchase doesn't look at the sale's dates.
class ShopScrollViewItem : public ShopGoodsCell {
public:
    bool countAble = false; // the player may choose how many
    // Optional.
    Link<ResourceReward> reward;
    Link<SceneObject> bonusRewardObj;
    Link<ResourceIconHelper> bonusRewardIcon;
    Link<BCTMPro> bonusRewardCount;
    FIELDS_OF(ShopGoodsCell, countAble, reward, bonusRewardObj, bonusRewardIcon, bonusRewardCount)

    // `index` counts from 1.
    virtual void SetPlace(std::int32_t /*index*/, bool /*lastIndex*/) {}
    void Purchase() override;

protected:
    GoodsLabels::CountForm BuyCountForm() const override { return GoodsLabels::CountForm::Remaining; }
    void ShowOwnParts() override;

private:
    void ShowBonus();
};

// Goods of all kinds in one list, each in the cell of its kind.
class ShopScrollView : public BaseScrollView<ShopScrollViewItem, Ref<BRScriptShopInfoEx>> {
public:
    // Hidden cells, which are copied.
    Link<SceneObject> normalGoods, monthlyDealGoods, monthly2DealGoods, rankUp1DealGoods, rankUp2DealGoods, relayPackage1,
        relayPackage2;
    std::int32_t maxCount = -1; // the place of the last relay package, from 1
    FIELDS_OF(BaseScrollView, normalGoods, monthlyDealGoods, monthly2DealGoods, rankUp1DealGoods, rankUp2DealGoods, relayPackage1,
              relayPackage2, maxCount)

protected:
    const SceneObject& CreateItemAsset(const Ref<BRScriptShopInfoEx>& goods) override;
    void InitItem(Link<ShopScrollViewItem> cell, const Ref<BRScriptShopInfoEx>& goods, std::int32_t index) override;
};
