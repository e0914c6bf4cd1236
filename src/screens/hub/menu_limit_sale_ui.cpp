/*
 * Draws a row of buttons, one for each limited sale that is open and has an icon. The row is torn
 * down and built anew from the player's shop data when a limited item is bought, event goods open
 * or server info arrives. Between those moments each button watches its own timer and hides itself
 * once the time is over.
 */
#include "base/enums/bm_error.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/records/shops/br_sell_limit.h"
#include "content/rows/shop_form_def.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/events/events.h"
#include "framework/actions/limited_sale.h"
#include "framework/extensions/times.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "net/game_server/server_info.h"
#include "net/game_server/shops.h"
#include "widgets/timers/timer_ui.h"

namespace {

// An eventIconType of -1 keeps goods out of the row, 1 gives an icon with a countdown, and other
// values give an icon alone.
constexpr std::int32_t NoIcon = -1;
constexpr std::int32_t IconWithCountdown = 1;

// Those that have an icon and can still be bought, in the order of the shop.
std::vector<Ref<BRSellLimit>> OpenSales()
{
    std::vector<Ref<BRSellLimit>> sales;
    for (const auto& goods : BMUserInfo::GetShopList(ToInt(ShopFormDef::ShopType::LIMIT_SALE)))
        if (goods->info->eventIconType != NoIcon && IsLimitedSaleOpen(goods->info->GoodsUID))
            sales.push_back(BMUserInfo::GetSellLimitInfo(goods->info->GoodsUID));
    return sales;
}

} // namespace

// One limited sale. It goes when the sale closes.
class MenuLimitSaleUIButton : public Component {
public:
    Link<Button> button;
    Link<Image> icon;
    Link<BCTMPro> iconNameText;
    Link<TimerUI> timer;
    FIELDS_OF(Component, button, icon, iconNameText, timer)

    void Init(const Ref<BRSellLimit>& sale)
    {
        // The press handler reads info, so Init must have run before the button can be pressed;
        // MenuLimitSaleUI calls it right after copying.
        info = sale;
        const auto goods = BMUserInfo::GetShopInfo(sale->GoodsUID)->info;
        iconNameText->SetStringID(goods->eventIconTitle);
        BMResource::SetEventIconSprite(goods->GoodsUID, icon);
        timer->Object()->Show(goods->eventIconType == IconWithCountdown);
        // The timer gets its time even when its display is hidden, because the check in Start,
        // once a second, also relies on it for icons without a countdown.
        timer->SetTime(sale->CloseDate);
    }

protected:
    void Start() override
    {
        Interval(1).Subscribe(this, [this] { Object()->Show(!timer->IsTimeOver()); });
        button->OnPress().Subscribe(this, [this] {
            // The button can stay visible for up to a second after the sale closes, so the date is
            // compared again at the press.
            if (!BromExtentions::IsTimeOver(info->CloseDate))
                return ShowLimitedSale(info->GoodsUID);
            BMPopupBox::ShowClientError(BMError::Error_LimitSaleGoodsTimeOver);
            button->SetUsable(false);
        });
    }

private:
    Ref<BRSellLimit> info;
};
COMPONENT(MenuLimitSaleUIButton)

// The row of limited sales.
class MenuLimitSaleUI : public Component {
public:
    Link<SceneObject> contentObj;
    Link<SceneObject> obj; // the button that is copied; it stands outside the row
    FIELDS_OF(Component, contentObj, obj)

protected:
    void Start() override
    {
        // Goods without a sell limit give an empty reference here, so buying them does not rebuild
        // the row.
        const auto isLimited = [](std::int32_t goodsUID) { return bool(BMUserInfo::GetSellLimitInfo(goodsUID)); };
        // The servers' time is known from the first CheckServerinfo on.
        KeepDrawn(
            this, [this] { UpdateUI(); }, GameServer::OnBuyShopGoodsAck().Where(isLimited), GameServer::OnOpenEventGoodsAck(),
            GameServer::OnCheckServerinfo());
    }

private:
    void UpdateUI()
    {
        // The old copies go first, or each redraw would add the same sales again. The template
        // survives only because it is not a child of contentObj.
        contentObj->DestroyChildren();
        for (const auto& sale : OpenSales()) {
            const auto copy = obj->Copy(contentObj);
            copy->Show(true);
            copy->Get<MenuLimitSaleUIButton>()->Init(sale);
        }
    }
};
COMPONENT(MenuLimitSaleUI)
