/*
 * Places the hero dungeon's shop form, if it is in use, and decides what stands beside it. The
 * scene's argument is optional: the stage screen passes its hero, who is then shown, while the
 * entrance passes none, and the background image takes his place. The form is the same in both
 * cases.
 */
#include "content/rows/shop_form_def.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"
#include "screens/hero_dungeon/chosen_hero_scene.h"
#include "widgets/shop/shop_form_ui.h"

// The hero dungeon's shop.
class HeroDungeonShopSceneInit : public ChosenHeroScene {
public:
    Link<Button> backBtn;
    Link<Image> background; // in the hero's place while none is chosen
    Link<SceneObject> formObj;
    FIELDS_OF(ChosenHeroScene, backBtn, background, formObj)

protected:
    void Start() override
    {
        backBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        if (const auto shop = BMResource::GetShopFormDefInfo(ToInt(ShopFormDef::ShopType::HERO_DUNGEON_SHOP));
            shop && shop->isUse == 1)
            PlaceShopForm(shop->shopUID, formObj);

        const auto shown = BMScene::CurrentArg().As<SAHeroDungeonShop>();
        background->Object()->Show(!shown);
        if (shown)
            ShowHero(shown->unitID);
    }
};
COMPONENT(HeroDungeonShopSceneInit)
