#include "data/rules/shops/shops.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/shop/shop_form_ui.h"

// The summon screen's tab with the summoner's goods.
class DimensionGachaTabShopUI : public Component {
public:
    Link<UnitDetailSkeletonHelper> helper;
    Link<SceneObject> formObj;
    FIELDS_OF(Component, helper, formObj)

protected:
    void Start() override
    {
        const auto shop = BMResource::GetShopFormDefInfo(ToInt(ShopFormDef::ShopType::DIMENSION_SHOP));
        if (shop && shop->isUse == 1)
            PlaceShopForm(shop->shopUID, formObj);
        helper->SetDetailSkeleton();
    }
};
COMPONENT(DimensionGachaTabShopUI)
