// Trades: the form of the event box, and the same list as a panel.
#include "base/enums/bm_error.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_scene_card_manufacture_event.h"
#include "content/rows/event_rows.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/server_time.h"
#include "data/rules/costs.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/resources.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/core/numbers.h"
#include "framework/actions/collection_page.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/scene_cards.h"
#include "net/game_server/server_info.h"
#include "net/game_server/session.h"
#include "net/protocol/game/scene_cards.h"
#include "net/session/request_guard.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/events/event_banners.h"
#include "widgets/events/event_form_ui.h"

namespace {

// The result of TradesOf, with the rows in the order of the events. If no event names a known
// trade, rows is empty and tmEnd stays at the time when the struct was made.
struct Trades {
    std::vector<Ref<SceneCardEventInfo>> rows;
    DateTime tmEnd = BMUserInfo::GetTime(); // of the last one
};

// The trades that these events offer, as often as each allows. An event that names none is left out.
Trades TradesOf(const std::vector<Ref<BREventInfo>>& events)
{
    Trades trades;
    for (const auto& event : events) {
        // Arg1 is text. ParseInt yields nothing if it isn't a number, and a number without a row
        // yields null; both end in the warning, and the loop goes on with the next event.
        const auto tradeID = ParseInt(event->Arg1);
        const auto trade = tradeID ? BMContents::GetSceneCardEventInfo(*tradeID) : nullptr;
        if (!trade) {
            Log::Warning("event {} offers trade \"{}\", which there is none of", event->UID, event->Arg1);
            continue;
        }
        // The limit belongs to the event, so it is copied from Arg2 into the trade, where
        // TradeEventScrollViewItem reads it.
        trade->maxBuyCount = BMEvent::ArgumentToInt(event->Arg2);
        trades.rows.push_back(trade);
        // Overwritten by each event that is kept, so the order decides: after one that ends on the
        // 10th and then one that ends on the 5th, this is the 5th.
        trades.tmEnd = event->tmEnd;
    }
    return trades;
}

} // namespace

// What a trade costs, what it gives, and how often it can still be made.
class TradeEventScrollViewItem : public Component {
public:
    Link<ResourceReward> costOrigin; // the cost that is copied; it stands outside costParent
    Link<SceneObject> costParent;
    Link<ResourceReward> reward;
    Link<Label> rewardName;
    Link<BCTMPro> countText;
    Link<Image> buttonImage;
    Link<Button> tradeBtn;
    FIELDS_OF(Component, costOrigin, costParent, reward, rewardName, countText, buttonImage, tradeBtn)

    void Init(const Ref<SceneCardEventInfo>& trade)
    {
        info = trade;
        costOrigin->Object()->Show(false);
        // Init runs again at each redraw; without this the copied costs would pile up.
        costParent->DestroyChildren();
        for (const auto& cost : info->cost)
            costOrigin->CopyTo(costParent, cost);
        reward->Init(info->result);
        rewardName->SetText(BMResource::GetResourceName(info->result));
        // With a limit of 5 and 2 trades made, the text gets 3 and 5.
        countText->SetText(info->maxBuyCount - TradesMade(), info->maxBuyCount);
        // A material is set in both cases, so a row redrawn with trades left loses its grey. The
        // button isn't disabled when used up; a press then gets its explanation from MakeTrade.
        buttonImage->SetMaterial(IsUsedUp() ? BRLocalData::grayScale() : nullptr);
    }

protected:
    // What it costs may have been earned or spent in another tab.
    void Shown() override
    {
        // The row may be shown before its first Init, when it has no trade yet.
        if (info)
            Init(info);
    }

    void Start() override
    {
        tradeBtn->OnPress().Subscribe(this, [this] { MakeTrade(); });
        reward->Object()->Get<Button>()->OnPress().Subscribe(this, [this] { ShowCollectionPage(*info->result); });
        // A hidden row skips the redraw, since Shown makes up for it when the row returns.
        const auto renew = [this] {
            if (IsShown())
                Init(info);
        };
        // The answer to a trade reaches the row through here; MakeTrade itself changes nothing
        // that is drawn.
        KeepDrawn(this, renew, GameServer::OnSceneCardManufactureEventAck(), GameServer::OnCheckServerinfo(),
                  GameServer::OnCheckEventinfo());
    }

private:
    std::int32_t TradesMade() const
    {
        const auto record = BMUserInfo::GetSceneCardManufactureEvent(info->eventCreateID);
        // No record means that the trade hasn't been made yet.
        return record ? record->BuyCount : 0;
    }

    bool IsUsedUp() const { return TradesMade() >= info->maxBuyCount; }

    void MakeTrade()
    {
        // The limit is tested before the cost, so a trade that is used up says so even if its cost
        // couldn't be paid either.
        if (IsUsedUp())
            return BMPopupBox::ShowClientError(BMError::EventSceneCardMaximunTrade);
        if (!CanPayEach(info->cost))
            return BMPopupBox::ShowClientError(BMError::EventSceneCardNotEnoughtCost);

        request.Send([&] { GameServer::SceneCardManufactureEventReq(info->eventCreateID); });
    }

    Ref<SceneCardEventInfo> info;
    AimedGuard request;
};
COMPONENT(TradeEventScrollViewItem)

class TradeEventScrollView : public RowScrollView<TradeEventScrollViewItem, Ref<SceneCardEventInfo>> {};
COMPONENT(TradeEventScrollView)

// The trades of one entry of the event list. Template: "common:EventForm_2".
class TradeEventFormUI : public EventFormUI {
public:
    Link<TradeEventScrollView> scrollView;
    Link<EventBanner2> banner; // optional
    FIELDS_OF(EventFormUI, scrollView, banner)

    void InitForm(const EventFormArg& arg) override
    {
        // Takes the events under this entry's UID alone, whereas TradeEventUI asks by kind without
        // an entry.
        auto trades = TradesOf(BMEvent::TryGetEventListUID(EventKind::Trades, arg.event->eventListUID));
        eventInfoList = std::move(trades.rows);
        if (banner) {
            banner->initEventBanner2(*arg.event);
            banner->SetTime(trades.tmEnd);
        }
        // A form may be filled while it is hidden, as the event box does with its forms. The rows
        // then wait in eventInfoList until Shown.
        if (IsShown())
            MakeRows();
    }

protected:
    void Shown() override { MakeRows(); }

private:
    void MakeRows()
    {
        // The exchange hands the rows over and empties the list, so showing the form again doesn't
        // build them anew; each row refreshes itself in its own Shown. An empty list leaves the
        // scroll view as it is.
        if (!eventInfoList.empty())
            scrollView->SetItemList(std::exchange(eventInfoList, {}));
    }

    std::vector<Ref<SceneCardEventInfo>> eventInfoList; // while it waits for its rows
};
COMPONENT(TradeEventFormUI)

// The trades of all events. Template: "common:TradeEventUI".
class TradeEventUI : public Component {
public:
    Link<TradeEventScrollView> scrollView;
    FIELDS_OF(Component, scrollView)

protected:
    // There is no banner here, so the end time is dropped and only the rows are used.
    void Start() override { scrollView->SetItemList(TradesOf(BMEvent::TryGetEventTime(EventKind::Trades)).rows); }
};
COMPONENT(TradeEventUI)
