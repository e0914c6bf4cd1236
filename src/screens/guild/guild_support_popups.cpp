/*
 * Holds the two popups of the support board: one gives a resource to a member's request, the other
 * picks the resource to ask the guild for. Both take the terms of an exchange from BMGuild and
 * stay up to date through KeepDrawn. Neither hands a result back to its opener: each sends its
 * request to the server, and the board listens for the acknowledgement.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild_resource_request_info.h"
#include "content/tables/constants.h"
#include "data/player/possessions/resources.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/guild_hall.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/cells/resource_reward_scroll_view.h"

// What one support gives away, and what the supporter gets for it.
class PopupboxSupportGuildItem : public PopupBoxBase {
public:
    Link<ResourceReward> cost, reward;
    Link<Button> closeBtn, sendBtn;
    Link<BCTMPro> countText;
    FIELDS_OF(PopupBoxBase, cost, reward, closeBtn, sendBtn, countText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSupportGuildItem>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        KeepDrawn(this, [this] { Draw(); });
        sendBtn->OnPress().Subscribe(this, [this] {
            // After a refusal too: others may have given all that was missing.
            const auto close = [this] { CloseSelf(); };
            PaymentOf(*this).Send(this, [&] { GameServer::SupportGuildResourceReq(arg->requestInfo); }, close, close);
        });
    }

private:
    void Draw()
    {
        // Without an exchange entry the cost and reward keep what they showed; the count is drawn
        // in either case.
        if (const auto exchange = BMGuild::GetGuildExchangeInfo(arg->requestInfo->RequestItem)) {
            cost->Init(exchange->GetCost());
            reward->Init(exchange->GetReward());
        }
        countText->SetText(BMUserInfo::GetGuildSupportCount(*arg->requestInfo), BMResource::GetGuildExchangeUserGiveCount());
    }

    Ref<PBSupportGuildItem> arg;
};
COMPONENT(PopupboxSupportGuildItem)

// Chooses what the player asks of his guild. The cells tell what he has.
class PopupboxRequireGuildSupportItem : public PopupBoxBase {
public:
    Link<SceneObject> emptyText;
    Link<BCTMPro> guildExchangeText;
    Link<SceneObject> noneReward;
    Link<ResourceReward> selectReward;
    Link<ResourceRewardScrollView> scrollView;
    Link<Button> requireBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, emptyText, guildExchangeText, noneReward, selectReward, scrollView, requireBtn, closeBtn)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        requireBtn->OnPress().Subscribe(this, [this] { Ask(); });
        scrollView->OnItemSelect().Subscribe(this, [this](Link<ResourceReward> cell) {
            scrollView->SetSelectItem(cell);
            // Keeps the exchange entry and not the cell's record, whose amount Stock has replaced
            // with what the player owns.
            select = BMGuild::GetGuildExchangeInfo(cell->brResourceInfo);
            ShowChoice();
        });
        // A redraw builds the offers anew but leaves select alone, so the choice outlasts it.
        KeepDrawn(this, [this] {
            std::vector<Ref<BRResourceInfo>> offers;
            for (const auto& exchange : BMGuild::GetGuildExchangeList())
                offers.push_back(Stock(*exchange));
            scrollView->SetItemList(std::move(offers));
            ShowChoice();
        });
    }

private:
    static Ref<BRResourceInfo> Stock(const GuildExchange& exchange)
    {
        const auto stock = exchange.GetCost();
        // Overwrites the price with the amount the player owns, so GetCost must return a record of
        // its own; a shared one would spoil the cost shown and sent elsewhere. With a cost of 10
        // and 250 in stock, the cell is given 250.
        stock->Value1 = BMUserInfo::GetResourceValue(*stock);
        return stock;
    }

    void ShowChoice()
    {
        emptyText->Show(!select);
        noneReward->Show(!select);
        guildExchangeText->Object()->Show(bool(select));
        selectReward->Object()->Show(bool(select));
        ShowReady(requireBtn, bool(select));
        if (!select)
            return;
        guildExchangeText->SetText(1, select->ExchangeCount, select->ExchangeMaxCount);
        selectReward->Init(Stock(*select));
    }

    void Ask()
    {
        // A press with nothing chosen gives an error and leaves the popup open.
        if (!select)
            return BMPopupBox::ShowClientError(BMError::Error_NotSelectGuildRequestItem);
        // Sends the cost as the exchange has it, not the Stock record with the player's amount.
        // The popup closes without waiting; the board fetches its list when the acknowledgement
        // comes.
        GameServer::RequestGuildResourceReq(select->GetCost());
        CloseSelf();
    }

    Ref<const GuildExchange> select;
};
COMPONENT(PopupboxRequireGuildSupportItem)
