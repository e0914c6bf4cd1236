#include "base/records/account/br_season_value.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/player/seasons.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "framework/actions/purchasing.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"
#include "widgets/shop/shop_form_ui.h"
#include "widgets/shop/shop_tab_button.h"

namespace {

using ShopType = ShopFormDef::ShopType;

constexpr std::int32_t NewDayText = 27513;

bool HasTab(const ShopFormDef& row)
{
    const auto goods = BMUserInfo::GetShopList(row.shopUID);
    const bool sellsAny = std::ranges::any_of(goods, [](const auto& one) { return one->CheckBuy(); });
    if (row.isUse == 0 || (row.hideIfUnbuyable == 1 && !sellsAny))
        return false;
    switch (static_cast<ShopType>(row.shopUID)) {
    case ShopType::MENU_SHOP_RELAY_PACKAGE: return !BMEvent::GetRelayPackageEventGoodsIDList().empty();
    case ShopType::MENU_SHOP_NEWUSER: return sellsAny && BMUserInfo::EndOfNewUserOffers();
    case ShopType::MENU_SHOP_FIRST_PURCHASE: return !goods.empty() && goods.front()->CheckBuy();
    default: return true;
    }
}

} // namespace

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
        BuildTabs();
        shopTypeState.Where([](ShopType type) { return type != ShopType::NONE; }).Subscribe(this, [this](ShopType type) {
            ShowShop(type);
        });
        OfferToResendPurchases();
        LeaveWhenTheDayEnds();
        FetchStorePrices();
        SelectFirstTab();
    }

    void GoBack() override
    {
        BMPurchasing::IsPurchasing() ? BMPopupBox::ShowClientError(BMError::Error_PerchasingProgress) : BMScene::PreScene();
    }

private:
    void BuildTabs()
    {
        tabObj->Show(false);
        for (const auto& row : BMResource::GetShopFormDefList(ShopFormDef::ShopLotation::MENU_SHOP)) {
            if (!HasTab(*row))
                continue;
            const auto tab = tabObj->Copy(tabGroupObj)->Get<ShopTabButton>();
            tab->Object()->name = fmt::format("Tab{}", row->shopUID);
            tab->Object()->Show(true);
            tab->Init(row->shopUID);
            tab->OnClickToggleOn().Subscribe(this, [this, tab] { shopTypeState.Set(tab->type); });
            shopTabs.push_back(tab);
        }
    }

    void ShowShop(ShopType type)
    {
        formLoad = PlaceShopForm(ToInt(type), formObj);
        for (const auto& tab : shopTabs)
            tab->SetIsOn(tab->type == type);
    }

    void OfferToResendPurchases()
    {
        backupPurchaseBtn->OnPress().Subscribe(this, BMPurchasing::BackupProcessPurchase);
        BRNetGameServer::Instance().OnOnBuyShopGoodsErrorCallback().StartWith().Subscribe(
            this, [this] { backupPurchaseBtn->Object()->Show(BMPurchasing::CheckBackupProcessPurchase()); });
    }

    // The limits on show are then out of date, and the hub fetches the new ones.
    void LeaveWhenTheDayEnds()
    {
        const DateTime end = BMUserInfo::GetBRSeasonValue(SeasonType::Daily)->tmEndDate;
        Interval(1).First([end] { return BromExtentions::IsTimeOver(end); }).Subscribe(this, [this] {
            const auto notice = BMPopupBox::ShowMessage(BMString::GetString(NewDayText));
            notice->subjectConfirm.Subscribe(this, [] { BMScene::LoadScene(SceneType::EMenu); });
        });
    }

    // A store that is ready only renews its prices.
    static void FetchStorePrices()
    {
        if (!BMPurchasing::IsInitialized() && !BRNetGameServer::Instance().checkGetScriptShopInfo)
            BMPopupBox::ShowClientError(BMError::Error_PerchasingInitialized);
        BMPurchasing::InitIAP();
    }

    void SelectFirstTab()
    {
        const std::int32_t asked = std::exchange(BRLocalData::Instance().menuShopSceneTab, -1);
        if (BMResource::GetShopFormDefInfo(asked))
            shopTypeState.Set(static_cast<ShopType>(asked));
        else if (!shopTabs.empty())
            shopTypeState.Set(shopTabs.front()->type);
        BringTabIntoSight();
    }

    void BringTabIntoSight()
    {
        const auto chosen = std::ranges::find(shopTabs, shopTypeState.Value(), [](const auto& tab) { return tab->type; });
        if (chosen == shopTabs.end())
            return;
        const auto area = tabGroupObj->GetAbove<ScrollArea>();
        const float depth = -(*chosen)->Object()->transform.AnchoredPosition().y;
        area->SetContentPosition({0, depth - area->Object()->transform.Height() / 2});
    }

    std::vector<Link<ShopTabButton>> shopTabs;
    Reactive<ShopType> shopTypeState{ShopType::NONE};
    Slot formLoad;
};
COMPONENT(MenuShopSceneInit)
