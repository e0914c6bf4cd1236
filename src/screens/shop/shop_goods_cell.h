#pragma once

#include "base/enums/rewards/resource_type.h"
#include "engine/ui/graphics/image.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/shop/goods_labels.h"
#include "widgets/shop/shop_form_scroll_view_item.h"

struct BRResourceInfo;

// One thing that a package holds.
class ShopEventPackageScrollViewItem : public Component {
public:
    Link<ResourceReward> goods;
    Link<BCTMPro> goodsNameText; // optional
    FIELDS_OF(Component, goods, goodsNameText)

    virtual void Init(const Ref<BRResourceInfo>& resource);
};

class ShopEventPackageScrollView : public RowScrollView<ShopEventPackageScrollViewItem, Ref<BRResourceInfo>> {};

// What the kinds of goods cell share. Each shows those of the parts that its template has.
class ShopGoodsCell : public ShopFormScrollViewItem {
public:
    Link<BCTMPro> titleText, titleDescText, buyCountText, soldOutText;
    Link<SceneObject> newObj, hotObj, limitObj, eventObj, soldOutObj;
    Link<Image> banner;
    Link<ShopEventPackageScrollView> scrollView;
    FIELDS_OF(ShopFormScrollViewItem, titleText, titleDescText, buyCountText, soldOutText, newObj, hotObj, limitObj, eventObj,
              soldOutObj, banner, scrollView)

    void Init(Ref<BRScriptShopInfoEx> info) override;

protected:
    virtual GoodsLabels::CountForm BuyCountForm() const { return GoodsLabels::CountForm::Limit; }
    virtual void ShowBanner();
    // What only this kind shows.
    virtual void ShowOwnParts() {}

    // Among the rewards on show: the first of a type, or none; and the amount of all of them.
    Ref<BRResourceInfo> FirstReward(ResourceType type) const;
    std::int32_t TotalOf(ResourceType type) const;

private:
    void ShowMarks();
};
