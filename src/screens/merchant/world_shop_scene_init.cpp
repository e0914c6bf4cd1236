/*
 * Shows the world shop's pages with their tabs and the player's standing with its keeper. The base
 * scene switches between goods and requests, while ShopPages builds the pages from the shop forms
 * that pass HasTab. Each shop purchase may raise the standing, so its reply draws the progress
 * again.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "data/player/possessions/resources.h"
#include "data/rules/events/locks.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/day_refresh.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "screens/merchant/npc_shop_scene.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/shop/shop_pages.h"
#include "widgets/shop/shop_tab_button.h"
#include "widgets/small/level_progress.h"

namespace {

bool HasTab(const ShopFormDef& shop)
{
    // A form with isUse 0 has no tab in any case. The event shop also loses its tab while the
    // EventShops function is switched off, which leaves the other shops alone.
    const bool isEventShop = shop.shopUID == ToInt(ShopFormDef::ShopType::WORLD_SHOP_EVENT);
    return shop.isUse != 0 && !(isEventShop && BMEvent::CheckSystemFunctionOff(SystemFunction::EventShops));
}

} // namespace

// The shop of the world, whose keeper likes good customers ever better.
class WorldShopSceneInit : public NPCShopScene {
public:
    Link<UnitDetailSkeletonHelper> helper; // the keeper
    Link<BCTMPro> shopRelationLevel, shopRelationExp;
    Link<Image> shopRelationExpProgress;
    Link<SceneObject> shopRelationParticle, shopRelationObj;
    Link<SceneObject> formObj, tabGroupObj, tabObj;
    FIELDS_OF(NPCShopScene, helper, shopRelationLevel, shopRelationExp, shopRelationExpProgress, shopRelationParticle,
              shopRelationObj, formObj, tabGroupObj, tabObj)

    WorldShopSceneInit() : NPCShopScene(RequestSimpleUI::ESceneType::SHOP) {}

protected:
    void Start() override
    {
        NPCShopScene::Start();
        SetBackPressKey();
        helper->SetDetailSkeleton();
        // The filtered forms decide which pages exist, so this has to come before OpenFirst.
        pages.Build(this, {formObj, tabGroupObj, tabObj},
                    Filtered(BMResource::GetShopFormDefList(ShopFormDef::ShopLotation::WORLD_SHOP), HasTab));
        LeaveWhenTheDayEnds(this);
        pages.OpenFirst();
        KeepDrawn(this, [this] { ShowRelation(); }, GameServer::OnBuyShopGoodsAck());
    }

    // Follows the same rule as the back button wired by the base: from the requests it returns to
    // the goods, and only from the goods does it leave.
    void GoBack() override
    {
        if (state.Value() == ESTATE::QUEST)
            state.Set(ESTATE::SHOP);
        else
            NPCShopScene::GoBack();
    }

private:
    void ShowRelation()
    {
        // The points count up over all levels, so the end of the previous level is taken off both
        // sides. With 180 points, a previous end of 100 and a present end of 250, the bar shows 80
        // of 150.
        const std::int32_t lower = BMResource::GetPrevLevelReliationMaxExp();
        const std::int32_t points = BMUserInfo::GetResourceIntValue(ResourceType::RelationPoint) - lower;
        const std::int32_t needed = BMResource::GetCurrentLevelReliationMaxExp() - lower;
        shopRelationLevel->SetText(BMResource::GetRelationLevel());
        ShowLevelProgress(*shopRelationExp, *shopRelationExpProgress, points, needed);
        shopRelationParticle->Show(true);
        shopRelationObj->Show(false);
    }

    ShopPages pages;
};
COMPONENT(WorldShopSceneInit)
