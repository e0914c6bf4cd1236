/*
 * Lists the goods of DIMENSION_SHOP on a screen with a hero's figure. Start connects the back
 * button and the back key, sets up the figure and fills the list once from the player's shop
 * records; nothing here renews it later.
 */
#include "content/rows/shop_form_def.h"
#include "data/player/offers/shop.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "screens/shop/shop_scroll_view.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

// The summoner's goods on a screen of their own.
class DimensionGachaShopSceneInit : public BaseScene {
public:
    Link<Button> backBtn;
    Link<ShopScrollView> scrollView;
    Link<UnitDetailSkeletonHelper> helper;
    FIELDS_OF(BaseScene, backBtn, scrollView, helper)

protected:
    void Start() override
    {
        backBtn->OnPress().Subscribe(this, BMScene::PreScene);
        SetBackPressKey();
        helper->SetDetailSkeleton();
        scrollView->SetItemList(BMUserInfo::GetShopList(ToInt(ShopFormDef::ShopType::DIMENSION_SHOP)));
    }
};
COMPONENT(DimensionGachaShopSceneInit)
