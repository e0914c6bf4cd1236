/*
 * Shows the goods of the guild's shop and lets the player buy them. Opening the tab empties the
 * list and asks the server; once the reply is in, ShowGoods reads the goods for the shop's present
 * level from BMUserInfo. Each row works out from the player's purchase record what he may still
 * buy, and draws itself again when a purchase is acknowledged. Buying and raising the level both
 * go through a popup first, and the request is sent only when that popup reports a yes.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_shop_goods.h"
#include "base/records/guild/br_guild_shop_goods_script.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/social/guild.h"
#include "data/rules/resources.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_hall.h"
#include "net/protocol/game/guild_hall.h"
#include "net/session/request_guard.h"
#include "screens/guild/guild_panel.h"
#include "widgets/cells/resource_reward.h"

namespace {

constexpr std::int32_t Unlimited = -1;
constexpr std::int32_t UnlimitedText = 3214;
constexpr std::int32_t PurchaseTitleText = 79, PurchaseText = 18378, BuyText = 1358;

// When goods that are sold out come back; none for an unknown period.
std::optional<std::int32_t> SoldOutText(std::int32_t periodType)
{
    switch (periodType) {
    case -1: return 3215;
    case 1: return 3216;
    case 2: return 3217;
    case 3: return 3218;
    default: return std::nullopt;
    }
}

} // namespace

class GuildMainShopScrollViewItem : public Component {
public:
    Link<ResourceReward> resourceReward;
    Link<BCTMPro> resourceNameText;
    Link<BCTMPro> remainBuyCountText; // optional
    Link<ResourceReward> cost;
    Link<SceneObject> soldOutObj; // optional
    Link<BCTMPro> slodOutText;    // optional
    Link<Button> buyBtn;
    FIELDS_OF(Component, resourceReward, resourceNameText, remainBuyCountText, cost, soldOutObj, slodOutText, buyBtn)

    Ref<BRGuildShopGoodsScript> info;

    void Init(const Ref<BRGuildShopGoodsScript>& goods)
    {
        info = goods;
        const auto record = BMUserInfo::GetGuildShopBuyInfo(info->GoodsUID);
        // No record means nothing bought. A limit of 5 with 3 bought leaves 2; a limit of -1 with
        // 1 bought leaves -2, which is why Unlimited is tested on its own before left counts.
        const std::int32_t left = info->MaxBuyCount - (record ? record->BuyCount : 0);
        const bool isForSale = info->MaxBuyCount == Unlimited || left > 0;

        resourceReward->Init(info->ItemInfo);
        resourceNameText->SetText(BMResource::GetResourceName(info->ItemInfo));
        cost->Init(info->CostInfo);
        buyBtn->SetUsable(isForSale);
        ShowPart(soldOutObj, !isForSale);
        if (remainBuyCountText && info->MaxBuyCount == Unlimited)
            remainBuyCountText->ShowText(BMString::GetString(UnlimitedText));
        else if (remainBuyCountText)
            remainBuyCountText->SetText(left);
        // An unknown period leaves the label's text as it was. The text is set even while the
        // goods are for sale.
        if (const auto text = SoldOutText(info->PeriodType); text && slodOutText)
            slodOutText->SetText(BMString::GetString(*text));
    }

protected:
    void Start() override
    {
        // Any purchase redraws each started row, not just the one bought. Init reads info when the
        // reply comes, so a row that has since been given other goods draws those.
        GameServer::OnBuyGuildShopGoodsAck().Subscribe(this, [this] { Init(info); });
    }
};
COMPONENT(GuildMainShopScrollViewItem)

class GuildMainShopScrollView : public RowScrollView<GuildMainShopScrollViewItem, Ref<BRGuildShopGoodsScript>> {};
COMPONENT(GuildMainShopScrollView)

// The guild's shop. Its managers raise its level out of the treasury, which brings new goods.
class GuildMainShopUI : public GuildPanel {
public:
    Link<Button> guildShopLevelUpBtn;
    Link<BCTMPro> guildShopLevelText;
    Link<GuildMainShopScrollView> scrollView;
    FIELDS_OF(GuildPanel, guildShopLevelUpBtn, guildShopLevelText, scrollView)

protected:
    void Start() override
    {
        guildShopLevelUpBtn->OnPress().Subscribe(this, [this] { OfferLevelUp(); });
        scrollView->OnItemInit().Subscribe(this, [this](const Link<GuildMainShopScrollViewItem>& row) {
            row->buyBtn->OnPress().Subscribe(this, [this, goods = row->info] { AskToBuy(*goods); });
        });
        GameServer::OnLevelUpGuildShopAck().Subscribe(this, [this] { ShowGoods(); });
        // A purchase whose reply was lost has counted, and a new day renews the limits. Neither a login nor a refresh tells of
        // them.
        const auto isAsking = [this] { return IsShown() && BMUserInfo::IsInGuild(); };
        // Both events count only while the tab is shown and the player is in a guild; a hidden tab
        // asks anyway when it is next opened.
        OnNewRecords().Merge(OnNewDay()).Where(isAsking).Subscribe(this, [this] { AskForGoods(); });
        // Last, because the base class calls Opened from its Start, and that sends the first
        // request.
        GuildPanel::Start();
    }

    void Opened() override
    {
        scrollView->ClearItem();
        AskForGoods();
    }

    void PressedAgain() override
    {
        // An empty list with no request under way means that the last one brought nothing, so it
        // is sent again; otherwise a second press does nothing.
        if (scrollView->item.empty() && !query.IsBusy())
            Opened();
    }

    void DrawGuild() override
    {
        GuildPanel::DrawGuild();
        guildShopLevelText->SetText(BMUserInfo::State().GuildInfo->ShopLevel, BMResource::GetGuildShopMaxLevel());
        guildShopLevelUpBtn->Object()->Show(BMUserInfo::State().GuildMember->IsManageGuild());
        // Another manager may have raised it.
        const std::int32_t level = BMUserInfo::State().GuildInfo->ShopLevel;
        // The exchange stands first so that shownLevel is updated even while the list is empty.
        // Going from 3 to 4 it returns 3, which differs from 4, and the goods are listed anew; the
        // next draw finds 4 and leaves the rows alone. With an empty list there is nothing to
        // replace, and the reply to AskForGoods fills it.
        if (std::exchange(shownLevel, level) != level && !scrollView->item.empty())
            ShowGoods();
    }

private:
    void AskForGoods()
    {
        query.Send(
            this, [&] { GameServer::GetGuildShopInfoReq(); }, GameServer::OnGetGuildShopInfoAck(), [this] { ShowGoods(); });
    }

    // Until an order is answered, the guild's record may still have the level before, and its price.
    void OfferLevelUp()
    {
        if (BMUserInfo::State().GuildInfo->ShopLevel >= BMResource::GetGuildShopMaxLevel())
            return BMPopupBox::ShowClientError(BMError::Error_GuildShopAlreadyMaxLevel);
        if (levelUp.IsBusy())
            return;
        const auto offer = Ref<PBGuildShopLevelUp>::Make();
        offer->subjectLevelUp.Subscribe(this, [this] { levelUp.Send([] { GameServer::LevelUpGuildShopReq(); }); });
        BMPopupBox::ShowPopupBox(offer);
    }

    // The question outlives the row: a new login lists the goods anew.
    void AskToBuy(const BRGuildShopGoodsScript& goods)
    {
        if (purchase.IsBusy())
            return;
        const auto question = Ref<PBCostYesNo>::Make();
        question->strTitle = BMString::GetString(PurchaseTitleText);
        question->strDesc =
            BMString::GetString(PurchaseText, BMResource::GetResourceName(goods.ItemInfo), goods.ItemInfo->Value1);
        question->icon = goods.ItemInfo;
        question->strYesBtn = BuyText;
        question->cost = goods.CostInfo;
        // Takes only the UID along, since goods is a reference and the answer comes after this
        // method has returned.
        question->subjectYes.Subscribe(
            this, [this, goodsUID = goods.GoodsUID] { purchase.Send([&] { GameServer::BuyGuildShopGoodsReq(goodsUID); }); });
        BMPopupBox::ShowPopupBox(question);
    }

    void ShowGoods() { scrollView->SetItemList(BMUserInfo::GetGuildShopList(BMUserInfo::State().GuildInfo->ShopLevel)); }

    // One guard for each kind of request: a pending purchase holds back further purchases, but not
    // a level-up or a new list.
    RequestGuard query, purchase, levelUp;
    std::int32_t shownLevel = 0;
};
COMPONENT(GuildMainShopUI)
