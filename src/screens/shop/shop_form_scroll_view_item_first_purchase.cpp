/*
 * Shows the gifts of a first purchase, with a hero drawn as an animated figure and the rest as
 * ordinary reward cells. The scroll view chooses the cell to create by the type of the reward, and
 * the cell's Init then chooses by the same type how to fill it. The two tests have to agree, or a
 * hero would land in a cell without a figure.
 */
#include "base/records/account/br_resource_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/lookups.h"
#include "framework/text/bctm_pro.h"
#include "screens/shop/shop_goods_cell.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

// A gift, which is shown in person if it is a hero.
class ShopFirstPurchaseScrollViewItem : public ShopEventPackageScrollViewItem {
public:
    Link<UnitDetailSkeletonHelper> profile;
    Link<BCTMPro> unitNameText;
    FIELDS_OF(ShopEventPackageScrollViewItem, profile, unitNameText)

    void Init(const Ref<BRResourceInfo>& resource) override
    {
        // A cell without `profile` is the ordinary kind, so even a hero is drawn there by the base
        // class.
        if (!profile || resource->Type1 != ToInt(ResourceType::Unit))
            return ShopEventPackageScrollViewItem::Init(resource);
        profile->SetUnitAnimation(resource->Type2, UnitDetailSpineAniType::Wait, /*shadow=*/false);
        unitNameText->SetText(BMString::GetString(BMUnit::GetUnitNameStringID(resource->Type2)));
    }
};
COMPONENT(ShopFirstPurchaseScrollViewItem)

class ShopFirstPurchaseScrollView : public ShopEventPackageScrollView {
public:
    Link<SceneObject> firstPurchaseDetailObj; // the cell of a hero
    FIELDS_OF(ShopEventPackageScrollView, firstPurchaseDetailObj)

protected:
    const SceneObject& CreateItemAsset(const Ref<BRResourceInfo>& resource) override
    {
        // For a hero, Type1 equals ResourceType::Unit and his own cell is used; other rewards get
        // the common `origin`.
        return resource->Type1 == ToInt(ResourceType::Unit) ? *firstPurchaseDetailObj : *origin;
    }
};
COMPONENT(ShopFirstPurchaseScrollView)

class ShopFormScrollViewItemFirstPurchase : public ShopGoodsCell {
protected:
    GoodsLabels::CountForm BuyCountForm() const override { return GoodsLabels::CountForm::Plain; }
};
COMPONENT(ShopFormScrollViewItemFirstPurchase)
