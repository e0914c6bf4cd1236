#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/shop/shop_form_ui.h"

// The summon screen's tab with the summoner's goods.
class DimensionGachaTabShopUI : public Component {
public:
    Link<UnitDetailSkeletonHelper> helper;
    Link<SceneObject> formObj;
    Link<Button> premiumBtn; // to the heroes that are made from the currency of these goods
    FIELDS_OF(Component, helper, formObj, premiumBtn)

protected:
    void Start() override
    {
        const auto shop = BMResource::GetShopFormDefInfo(ToInt(ShopFormDef::ShopType::DIMENSION_SHOP));
        if (shop && shop->isUse == 1)
            PlaceShopForm(shop->shopUID, formObj);
        helper->SetDetailSkeleton();
        premiumBtn->OnPress().Subscribe(this, [] {
            BMScene::OwnArg<SASummons>()->tab = EDimensionGachaTabItemType::Shop; // the way back
            BMScene::LoadScene(SceneType::EDimensionGachaPremiumHeroSummon);
        });
    }
};
COMPONENT(DimensionGachaTabShopUI)
