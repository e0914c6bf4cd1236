/*
 * Shows a hub button that leads to one tab of the store and hides it while that tab has nothing to
 * buy. The tab is picked once, at the start; whether it still has an offer is worked out again
 * after purchase replies and server info replies. A running tutorial hides the button too.
 */
#include "base/record_lists.h"
#include "content/rows/shop_form_def.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/tweens.h"
#include "framework/actions/doors.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/story/bm_tutorial.h"
#include "net/game_server/purchases.h"
#include "net/game_server/server_info.h"

namespace {

constexpr std::int32_t FirstPurchase = ToInt(ShopFormDef::ShopType::MENU_SHOP_FIRST_PURCHASE);
constexpr std::int32_t NewPlayerPackages = ToInt(ShopFormDef::ShopType::MENU_SHOP_NEWUSER);

// The store's tab of starter offers; it may have none.
Ref<const ShopFormDef> StarterTab()
{
    const auto tabs = BMResource::GetShopFormDefList(ShopFormDef::ShopLotation::MENU_SHOP);
    const auto first = FindBy(tabs, &ShopFormDef::shopUID, FirstPurchase);
    // A first-purchase row that exists but has isUse 0 counts as absent, so the new player
    // packages take its place. If they are missing as well the result is null, and Start hides the
    // button without subscribing to anything.
    return first && first->isUse != 0 ? first : FindBy(tabs, &ShopFormDef::shopUID, NewPlayerPackages);
}

bool HasOffer(const ShopFormDef& tab)
{
    const auto offers = BMUserInfo::GetShopList(tab.shopUID);
    // The test for an empty list has to come first, as front() needs an element.
    if (offers.empty() || !offers.front()->info)
        return false;
    if (tab.shopUID == FirstPurchase)
        return offers.front()->CheckBuy();
    // For the first purchase the front offer alone decides; here one buyable offer among several
    // is enough.
    return BMUserInfo::EndOfNewUserOffers() && std::ranges::any_of(offers, [](const auto& offer) { return offer->CheckBuy(); });
}

} // namespace

// Leads to the store's starter offers, while there are any.
class MenuFirstPurchaseEventUI : public Component {
public:
    Link<Button> iconBtn;
    Link<SceneObject> alarm;
    float btnActionDelay = 0.2f;
    FIELDS_OF(Component, iconBtn, alarm, btnActionDelay)

protected:
    void Start() override
    {
        const auto tab = StarterTab();
        if (!tab)
            return Object()->Show(false);
        alarm->Show(true);
        iconBtn->OnPress().Subscribe(this, [this, tab] { doors.ToStore(tab->shopUID); });
        // The servers' time is known from the first CheckServerinfo on.
        KeepDrawn(
            this, [this, tab] { Object()->Show(HasOffer(*tab) && !BMTutorial::IsPlaying()); }, GameServer::OnBuyShopGoodsAck(),
            GameServer::OnCheckServerinfo());
        Tweens::ShakeScale(iconBtn->Object(), {.strength = {0.3f, 0.3f, 0.3f}, .vibrato = 7}, 0.5).SetDelay(btnActionDelay);
    }

private:
    Doors doors;
};
COMPONENT(MenuFirstPurchaseEventUI)
