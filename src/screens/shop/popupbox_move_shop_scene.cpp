/*
 * Offers the way to the shop behind a given tab. Start looks the tab up and ties its location to
 * `OkBtn`, and GoTo picks the route from that location. The hero dungeon shop is loaded directly,
 * while the other routes first send a request and go on to Enter when the acknowledgement comes.
 * Enter closes the box and loads the scene.
 */
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/doors.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scene_args/shop.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/shops.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/shops.h"

// Asks whether to go to the shop that sells what the player lacks, and leads there.
class PopupboxMoveShopScene : public PopupBoxBase {
public:
    Link<Button> OkBtn, CancelBtn;
    Link<BCTMPro> shopNameText;
    Link<Image> shopIcon;
    FIELDS_OF(PopupBoxBase, OkBtn, CancelBtn, shopNameText, shopIcon)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBMoveShopScene>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(CancelBtn);
        const auto shop = BMResource::GetShopFormDefInfo(arg->shopTabIndex);
        // For an unknown tab the box stays, but only `CancelBtn` has an effect.
        if (!shop)
            return;
        shopNameText->SetStringID(shop->shopTabName);
        BMResource::SetShopTabIconSprite(shop->shopTabIcon, shopIcon);
        OkBtn->OnPress().Subscribe(this, [this, shop] { GoTo(static_cast<ShopFormDef::ShopLotation>(shop->shopLocation)); });
    }

private:
    void GoTo(ShopFormDef::ShopLotation location)
    {
        switch (location) {
        case ShopFormDef::ShopLotation::MENU_SHOP: return GoToTabOf(SceneType::EStore);
        case ShopFormDef::ShopLotation::WORLD_SHOP: return GoToTabOf(SceneType::EWorldShop);
        case ShopFormDef::ShopLotation::HERO_DUNGEON_SHOP: return GoToHeroDungeonShop();
        case ShopFormDef::ShopLotation::DIMENSION_SHOP: return GoToSummonShop();
        // A location without a route does nothing and leaves the box open.
        default: return;
        }
    }

    void GoToTabOf(SceneType scene)
    {
        // Runs only on the acknowledgement. Until then the box stays open, since closing it is
        // left to Enter, and `arg` is still there to name the tab.
        const auto enter = [this, scene] { Enter(Ref<SAShop>::Make(scene, arg->shopTabIndex)); };
        request.Send(this, [&] { GameServer::GetLimitedShopInfoReq(); }, GameServer::OnGetLimitedShopInfoAck(), enter);
    }

    void GoToHeroDungeonShop()
    {
        CloseSelf();
        BMScene::LoadScene(SceneType::EHeroDungeonShop);
    }

    void GoToSummonShop()
    {
        const auto enter = [this] { Enter(Ref<SASummons>::Make(EDimensionGachaTabItemType::Shop)); };
        request.Send(this, [&] { SendSummonsQuery(); }, GameServer::OnJoinDimensionGachaAck(), enter);
    }

    // The screen on show is loaded anew, on the other tab.
    void Enter(const Ref<SceneArg>& shown)
    {
        CloseSelf();
        // Just one of the two options is set. Going to EStore from EStore refreshes without
        // stacking; going there from EWorldShop stacks without refreshing.
        const bool isThere = BMScene::CurrentScene() == shown->Scene();
        BMScene::LoadScene(shown, {.stack = !isThere, .refresh = isThere});
    }

    Ref<PBMoveShopScene> arg;
    // Shared by both routes that wait for the server.
    RequestGuard request;
};
COMPONENT(PopupboxMoveShopScene)
