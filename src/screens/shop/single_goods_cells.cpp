#include "data/player/records/br_script_shop_info_ex.h"
#include "screens/shop/shop_goods_cell.h"
#include "widgets/cells/resource_reward.h"

// One thing for a price, and how many are left.
class ShopFormScrollViewItemHeartHeater : public ShopGoodsCell {
public:
    Link<ResourceReward> goods;
    FIELDS_OF(ShopGoodsCell, goods)

protected:
    GoodsLabels::CountForm BuyCountForm() const override { return GoodsLabels::CountForm::Remaining; }

    void ShowOwnParts() override
    {
        if (const auto rewards = shopInfo->GetDisplayReward(); !rewards.empty())
            goods->Init(rewards.front());
    }
};
COMPONENT(ShopFormScrollViewItemHeartHeater)

// The same, in a template that has the marks.
class ShopFormScrollViewItemWorldShop : public ShopFormScrollViewItemHeartHeater {};
COMPONENT(ShopFormScrollViewItemWorldShop)
