/*
 * Runs the popup of the event box: its board, the gauge of bonus points, the free tickets and the
 * reset. Presses only send requests, through the one payment guard of the popup, and the screen
 * follows the replies. Those come in two merged streams: one redraws the board, the other redraws
 * the gauge, counts and countdown and also ticks each second. The redraws read the current state
 * through Box and Rules and so need no arguments.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/summons/br_gacha_event.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/gacha_event.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/events/events.h"
#include "data/rules/events/summon_events.h"
#include "engine/core/share.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/day_refresh.h"
#include "framework/popup_args/event_box.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/purchase_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/login.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/summons.h"
#include "screens/summon_popups/gacha_event_board.h"
#include "widgets/timers/timer_ui.h"

namespace {

// Reads the record afresh at each call, so a reply that replaces it is seen at the next redraw.
// The record has to exist by then.
const BRGachaEvent& Box()
{
    return *BMUserInfo::State().gachaEvent;
}

const EventRandomGainInfo& Rules()
{
    return BMResource::eventRandomGainInfo();
}

} // namespace

// The event box: a board of hidden rewards that tickets open, and three ways to more tickets or a fresh board.
class PopupBoxGachaEventBox : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<DayTimerUI> textTimer;
    Link<GachaEventScrollView> scrollView;
    Link<GachaEventRewardScrollView> SSRewardScrollView, SrewardScrollView;
    Link<BCTMPro> ssRewarBonusPoint, sRewardBonusPoint, aRewardBonusPoint;
    std::int32_t ssGrade = GachaEventGrade::SS, sGrade = GachaEventGrade::S, asGrade = GachaEventGrade::A;
    Link<BCTMPro> curBonusPoint;
    Link<Image> bonusGauge;
    Link<Button> addPointTicketBtn, initBtn, addFreeTicketBtn;
    Link<BCTMPro> initCount, coinCount, getFreeTime;
    Link<SceneObject> pointTicketAlarm, FreeTicketAlarm;
    FIELDS_OF(PopupBoxBase, closeBtn, textTimer, scrollView, SSRewardScrollView, SrewardScrollView, ssRewarBonusPoint,
              sRewardBonusPoint, aRewardBonusPoint, ssGrade, sGrade, asGrade, curBonusPoint, bonusGauge, addPointTicketBtn,
              initBtn, addFreeTicketBtn, initCount, coinCount, getFreeTime, pointTicketAlarm, FreeTicketAlarm)

    void SetTime(DateTime end) { textTimer->SetTime(end); }
    void TimeOff() { textTimer->Object()->Show(false); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        const auto end = BMEvent::CheckGacha5017Event();
        if (!end)
            return CloseSelf(); // it has ended while this was loaded

        SetTime(*end);
        WireButtons();
        // Hands over the check itself and not its result, so that it can be asked again while the
        // popup is open.
        FollowEvents(this, PopupBoxArg::empty, BMEvent::CheckGacha5017Event);
        ssRewarBonusPoint->SetText(BMResource::GetEventRandomGainsBonusPoint(ssGrade));
        sRewardBonusPoint->SetText(BMResource::GetEventRandomGainsBonusPoint(sGrade));
        aRewardBonusPoint->SetText(BMResource::GetEventRandomGainsBonusPoint(asGrade));

        // A login tells of boxes whose reply was lost.
        const auto boardChanges =
            GameServer::OnGachaEventActionAck().Merge(GameServer::OnGachaEventInitAck()).Merge(GameServer::OnLogin());
        // Kept apart from the board changes: these replies bring tickets and leave the slots as
        // they are, so the board need not be rebuilt for them.
        const auto newTickets =
            GameServer::OnGachaEventAddPointTicketChangeAck().Merge(GameServer::OnGachaEventFreeTicketRecvAck());
        // StartWith gives the first drawing at once, without waiting for a reply.
        boardChanges.AsSignal().StartWith().Subscribe(this, [this] { UpdateUI(); });
        // The tick moves the countdown and turns the free ticket's button on when its time comes,
        // with no reply needed.
        boardChanges.Merge(newTickets).AsSignal().Merge(Interval(1)).StartWith().Subscribe(this, [this] {
            UpdatePointInfoUI();
            UpdateInfo();
            UpdateDate();
        });
    }

private:
    // A button is usable exactly while its request would be granted.
    void WireButtons()
    {
        scrollView->OnItemSelect().Subscribe(this, [this](Link<GachaEventScrollViewItem> slot) { Open(slot->gachaIndex); });
        initBtn->OnPress().Subscribe(this, [this] { AskForReset(); });
        addPointTicketBtn->OnPress().Subscribe(
            this, [this] { PaymentOf(*this).Send([&] { GameServer::GachaEventAddPointTicketChangeReq(); }); });
        addFreeTicketBtn->OnPress().Subscribe(
            this, [this] { PaymentOf(*this).Send([&] { GameServer::GachaEventFreeTicketRecvReq(); }); });
    }

    void Open(std::int32_t index)
    {
        // One slot costs one ticket. The request goes out only if HasOrOffer answers yes.
        const BRResourceInfo ticket{ResourceType::GachaEventTicket, -1, -1, 1};
        if (BMPopupBox::HasOrOffer(ticket, BMError::Error_NotEnoughPassGachaCost))
            PaymentOf(*this).Send([&] { GameServer::GachaEventActionReq(index); });
    }

    void AskForReset()
    {
        // Puts no question while a payment is under way, since its yes would need the same guard.
        if (PaymentOf(*this).IsBusy())
            return;
        const auto question = Ref<PBResetEventGacha>::Make();
        question->cost = Rules().GetCost();
        // The popup publishes only after its own check of the funds, so the request can go out
        // from here directly.
        question->subjectBuy.Subscribe(this, [this] { PaymentOf(*this).Send([&] { GameServer::GachaEventInitReq(); }); });
        BMPopupBox::ShowPopupBox(question);
    }

    void UpdateUI()
    {
        scrollView->UpdateUI();
        SSRewardScrollView->UpdateUI(BMResource::GetEventRandomGainSSRewardList());
        SrewardScrollView->UpdateUI(BMResource::GetEventRandomGainsSRewardList());
    }

    void UpdatePointInfoUI()
    {
        // Points above the maximum count as full too: 120 of 100 turns the button and its alarm on
        // just as 100 of 100 does.
        const bool isFull = Box().GachaAddPoint >= Rules().ticketPointMax;
        curBonusPoint->SetText(Box().GachaAddPoint, Rules().ticketPointMax);
        // With a maximum of 0 the gauge is drawn full, in step with isFull, for which 0 >= 0
        // holds.
        bonusGauge->SetFillAmount(ShareOf(Box().GachaAddPoint, Rules().ticketPointMax, /*ofNothing=*/1));
        addPointTicketBtn->SetUsable(isFull);
        pointTicketAlarm->Show(isFull);
    }

    void UpdateInfo()
    {
        coinCount->SetText(Box().GachaFreeRecvCount, Rules().dailyTicketCount);
        initCount->SetText(Box().GachaInitCount, Rules().resetCount);
        // A reset takes at least one reward already drawn and a reset still left. With a
        // resetCount of 3, counts 0 to 2 pass and 3 does not.
        initBtn->SetUsable(!BMUserInfo::GetGachaEventReward().empty() && Box().GachaInitCount < Rules().resetCount);
    }

    void UpdateDate()
    {
        DateTime due;
        // The call fills due, which is read below only while the ticket's time has not yet come.
        const bool isDue = BMUserInfo::CheckGachaEventFreeEnableTime(due);
        const bool isOneLeft = Box().GachaFreeRecvCount < Rules().dailyTicketCount;
        // Stays zero unless the countdown is shown, so no negative wait is worked out from a time
        // that has passed.
        const TimeSpan wait = isOneLeft && !isDue ? due - BMUserInfo::GetTime() : TimeSpan();
        getFreeTime->Object()->Show(isOneLeft && !isDue);
        // The wait is split into its parts: 3725 seconds read as 1, 2 and 5.
        getFreeTime->SetText(wait.Hours(), wait.Minutes(), wait.Seconds());
        // Button and countdown exclude each other. While a ticket is left today, exactly one of
        // them is on; after the last one both are off.
        addFreeTicketBtn->SetUsable(isOneLeft && isDue);
        FreeTicketAlarm->Show(isOneLeft && isDue);
    }
};
COMPONENT(PopupBoxGachaEventBox)
