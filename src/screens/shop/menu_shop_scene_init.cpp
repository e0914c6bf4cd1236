/*
 * Builds a tab for each MENU_SHOP form that is open and shows the form of the chosen one;
 * ShopPages keeps the tabs and the choice. Start has to build the pages before it opens the first,
 * and scrolls last, since that needs a chosen tab. The scene also offers to resend purchases and
 * renews the store's prices. Going back is refused with an error while a purchase is running.
 */
#include "base/record_lists.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "framework/actions/day_refresh.h"
#include "framework/actions/purchasing.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/purchases.h"
#include "net/session/br_net_game_server.h"
#include "widgets/shop/shop_pages.h"
#include "widgets/shop/shop_tab_button.h"

// The store: a tab for each of its shops, and the form of the chosen one.
class MenuShopSceneInit : public BaseScene {
public:
    Link<Button> backBtn, backupPurchaseBtn;
    Link<SceneObject> formObj, tabGroupObj, tabObj;
    FIELDS_OF(BaseScene, backBtn, backupPurchaseBtn, formObj, tabGroupObj, tabObj)

protected:
    void Start() override
    {
        SetBackPressKey({.duringTutorial = true});
        backBtn->OnPress().Subscribe(this, [this] { GoBack(); });
        pages.Build(this, {formObj, tabGroupObj, tabObj},
                    Filtered(BMResource::GetShopFormDefList(ShopFormDef::ShopLotation::MENU_SHOP), BMResource::IsShopOpen));
        OfferToResendPurchases();
        LeaveWhenTheDayEnds(this);
        FetchStorePrices();
        pages.OpenFirst();
        BringTabIntoSight();
    }

    void GoBack() override
    {
        BMPurchasing::IsPurchasing() ? BMPopupBox::ShowClientError(BMError::Error_PerchasingProgress) : BMScene::PreScene();
    }

private:
    void OfferToResendPurchases()
    {
        backupPurchaseBtn->OnPress().Subscribe(this, BMPurchasing::BackupProcessPurchase);
        // StartWith() makes the check run at once, and it is repeated after each purchase error,
        // so the button appears or goes without the scene being reopened.
        GameServer::OnOnBuyShopGoodsErrorCallback().StartWith().Subscribe(
            this, [this] { backupPurchaseBtn->Object()->Show(BMPurchasing::CheckBackupProcessPurchase()); });
    }

    // A store that is ready only renews its prices.
    static void FetchStorePrices()
    {
        // The error does not end the method: InitIAP is called either way.
        if (!BMPurchasing::IsInitialized() && !BRNetGameServer::Instance().checkGetScriptShopInfo)
            BMPopupBox::ShowClientError(BMError::Error_PerchasingInitialized);
        BMPurchasing::InitIAP();
    }

    void BringTabIntoSight()
    {
        const auto chosen = pages.ChosenTab();
        if (!chosen)
            return;
        const auto area = tabGroupObj->GetAbove<ScrollArea>();
        // Positions below the top are negative, hence the sign. A tab at y = -900 in an area 600
        // high gives 900 - 300 = 600, which brings it to the middle.
        const float depth = -chosen->Object()->transform.AnchoredPosition().y;
        area->SetContentPosition({0, depth - area->Object()->transform.Height() / 2});
    }

    ShopPages pages;
};
COMPONENT(MenuShopSceneInit)
