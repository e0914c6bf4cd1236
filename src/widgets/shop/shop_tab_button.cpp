#include "widgets/shop/shop_tab_button.h"

#include "data/rules/shops/shops.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "net/session/br_net_game_server.h"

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
    return toggle->OnPress().NotNone().AsSignal();
}

void ShopTabButton::SetIsOn(bool on)
{
    toggle->SetOn(on);
}

void ShopTabButton::Start()
{
    auto& session = BRNetGameServer::Instance();
    session.OnGetMissionRewardAck()
        .AsSignal()
        .Merge(session.OnBuyShopGoodsAck().AsSignal())
        .Merge(session.OnLogin().AsSignal())
        .Subscribe(this, [this] { ShowAlarm(); });
}

void ShopTabButton::ShowAlarm()
{
    if (missionAlarm)
        missionAlarm->Object()->Show(BMResource::HasShopGift(type));
}
