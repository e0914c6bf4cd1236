/*
 * Draws the tab of one shop and keeps its gift alarm up to date. Init sets the type that the alarm
 * and the owner of the tabs go by. The tab doesn't choose a shop itself: it passes presses on, and
 * is told through SetIsOn whether it is the chosen one.
 */
#include "widgets/shop/shop_tab_button.h"

#include "data/rules/shops/shops.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "net/game_server/purchases.h"

COMPONENT(ShopTabButton)

void ShopTabButton::Init(std::int32_t shopUID)
{
    const auto row = BMResource::GetShopFormDefInfo(shopUID);
    type = static_cast<ShopFormDef::ShopType>(shopUID);
    tabNameText->SetStringID(row->shopTabName);
    if (tabIconImage)
        BMResource::SetShopTabIconSprite(row->shopTabIcon, tabIconImage);
    ShowAlarm();
}

Stream<> ShopTabButton::OnClickToggleOn() const
{
    // The value of the press is dropped; a listener reads the shop from the tab's type.
    return toggle->OnPress().NotNone().AsSignal();
}

void ShopTabButton::SetIsOn(bool on)
{
    toggle->SetOn(on);
}

void ShopTabButton::Start()
{
    // Each of these can add or use up a gift, so the alarm is worked out anew and not counted
    // along.
    GameServer::OnGetMissionRewardAck()
        .AsSignal()
        .Merge(GameServer::OnBuyShopGoodsAck().AsSignal())
        .Merge(OnNewRecords())
        .Merge(OnNewDay())
        .Subscribe(this, [this] { ShowAlarm(); });
}

void ShopTabButton::ShowAlarm()
{
    ShowPart(missionAlarm, BMResource::HasShopGift(type));
}
