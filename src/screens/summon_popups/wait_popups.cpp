/*
 * Sells time off a cube's wait in two popups that share one base. Each Start calls Prepare first,
 * which loads the cube's row and the player's stock and wires the buttons, and it gives up if that
 * returns false. From then on the step count drives the screen: whatever sets it, one subscription
 * redraws the texts, the price and the slider. A press on the ok button reaches the subclass
 * through Buy, where one popup sends the request itself and the other leaves that to its caller.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/summons/br_dimension_gacha.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/player/server_time.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/login.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/summons.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/small/quick_presses.h"
#include "widgets/timers/timer_ui.h"

namespace {

// How often the running wait is measured again while the popup is open.
constexpr double RecountSeconds = 0.1;
constexpr std::int32_t HoursText = 2285;
constexpr std::int32_t MinutesText = 114;

// In hours, if they are whole ones.
std::string LengthOf(std::int64_t minutes)
{
    constexpr std::int64_t MinutesPerHour = 60;
    // 120 minutes read as 2 hours, while 90 stay 90 minutes. Zero divides evenly too and reads as
    // 0 hours.
    return minutes % MinutesPerHour == 0 ? BMString::GetString(HoursText, minutes / MinutesPerHour)
                                         : BMString::GetString(MinutesText, minutes);
}

} // namespace

// What the two popups share in which a cube's wait is bought off, in steps of some minutes.
class CubeWaitPopup : public PopupBoxBase {
public:
    Link<Button> cancleBtn, okBtn;
    Link<BCTMPro> descText;  // the minutes, also as a length of time
    Link<BCTMPro> countText; // their price, and what the player has
    Link<TimerUI> timer;
    Link<Slider> countSlider;
    Link<ParticleSystem> particle;
    FIELDS_OF(PopupBoxBase, cancleBtn, okBtn, descText, countText, timer, countSlider, particle)

protected:
    // False, and closed, for a cube without a row.
    bool Prepare(std::int32_t gachaID)
    {
        // Prices, step lengths and limits all come from this row, so a subclass must not go on
        // after a false result.
        row = BMContents::GetGachaInfo(gachaID);
        if (!row)
            return CloseSelf(), false;
        // Read once, when the popup opens. The limits and the price text work with this amount
        // until it closes.
        owned = BMUserInfo::GetResourceIntValue(*row->GetReduceTimeResource());
        CloseOnPress(cancleBtn);
        // A purchase whose reply was lost has counted, so what is left to buy is another wait.
        GameServer::OnLogin().Where([](std::int32_t error) { return error == 0; }).Subscribe(this, [this] { CloseSelf(); });
        AimedPresses(*okBtn).Subscribe(this, [this] {
            // A press does nothing at zero steps or while an earlier payment is still under way,
            // so one wait isn't paid for twice.
            if (count.Value() > 0 && !PaymentOf(*this).IsBusy()) {
                particle->Play();
                Buy();
            }
        });
        count.Subscribe(this, [this](std::int32_t steps) {
            // Widened before the multiplication, so that the product is made in 64 bits.
            const std::int64_t minutes = std::int64_t{row->ReduceMinute} * steps;
            descText->SetText(minutes, LengthOf(minutes));
            countText->SetText(PriceOf(steps), owned);
            countSlider->SetValue(static_cast<float>(steps));
            for (const auto& label : {timer->textTimer, timer->timerEffect})
                label->SetColor(steps > 0 ? Color::Named("waterText") : Color::White());
        });
        return true;
    }

    // Called from the ok button with at least one step chosen and no payment running.
    virtual void Buy() = 0;
    std::int64_t PriceOf(std::int32_t steps) const { return std::int64_t{row->Reduce_ResourceVal1} * steps; }

    Ref<const GachaListInfo> row;
    std::int32_t owned = 0;
    // Shared by the slider, the buttons and the purchase. Change it through Set, so that the
    // subscribers redraw.
    Reactive<std::int32_t> count{0}; // of steps
};

// Shortens a running wait by as many steps as the player chooses.
class PopupboxDimensionGachaTimeReduce : public CubeWaitPopup {
public:
    Link<Button> countDownBtn, countUpBtn;
    FIELDS_OF(CubeWaitPopup, countDownBtn, countUpBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDimensionGachaTimeReduce>(boxArg); }

protected:
    void Start() override
    {
        if (!Prepare(arg->gacha->ID))
            return;
        // The limit has to be known first, because the count then starts at it: the popup opens
        // with the longest cut the player can get.
        FollowTheWait();
        count.Set(maxValue);
        count.Subscribe(this, [this](std::int32_t steps) {
            ShowStepButtons();
            // Shows when the wait would end after the purchase: 3 steps of 10 minutes move the end
            // 30 minutes forward.
            timer->SetTime(arg->gacha->GetGachaEndTime().AddMinutes(-1.0 * steps * row->ReduceMinute));
            okBtn->SetUsable(steps > 0);
        });
        // The slider gives fractions, which are cut off: 2.9 counts as 2 steps.
        countSlider->OnValue().Subscribe(this, [this](float value) { count.Set(Truncate(value)); });
        QuickPresses(*countUpBtn).Subscribe(this, [this] { StepUp(); });
        QuickPresses(*countDownBtn).Subscribe(this, [this] { count.Set(std::max(count.Value() - 1, 0)); });
        // The wait goes on running while the popup is open, so the limit shrinks and the count may
        // have to follow it down.
        Interval(RecountSeconds).Subscribe(this, [this] { FollowTheWait(); });
    }

private:
    // No more steps than the wait has left, or than the player can pay.
    void FollowTheWait()
    {
        // A step of less than a minute would make the division below meaningless or divide by
        // zero. The limit then stays at its initial 0 and nothing can be bought.
        if (row->ReduceMinute >= 1) {
            const double minutesLeft =
                static_cast<double>((arg->gacha->GetGachaEndTime() - BMUserInfo::GetTime()).Ticks()) / TimeSpan::TicksPerMinute;
            // Rounded up, so the last step may cover only a part: 25 minutes left in steps of 10
            // give 2.5, hence 3 steps. A wait that is already over gives 0.
            maxValue = Truncate(std::ceil(std::max(minutesLeft, 0.0) / row->ReduceMinute));
            // Whole steps only: 70 owned at a price of 30 allow 2. A free step skips this, which
            // also avoids a division by zero.
            if (row->Reduce_ResourceVal1 > 0)
                maxValue = std::min(maxValue, owned / row->Reduce_ResourceVal1);
        }
        // This can lower the player's choice but doesn't raise it when the limit is higher.
        count.Set(std::min(count.Value(), maxValue));
        countSlider->SetRange(0, static_cast<float>(maxValue));
        ShowStepButtons();
    }

    void ShowStepButtons()
    {
        // Each button is hidden at its end of the range, from 0 to maxValue.
        countDownBtn->Object()->Show(count.Value() > 0);
        countUpBtn->Object()->Show(count.Value() < maxValue);
    }

    void StepUp()
    {
        const std::int32_t steps = count.Value();
        // The price tested is that of the count after the press, not of the present one.
        if (owned < PriceOf(steps + 1))
            BMPopupBox::ShowClientError(BMError::Error_CheckTimeReduceResourceNotEnough);
        else if (row->ReSummonMinute - row->ReduceMinute * (steps - 1) < 1)
            BMPopupBox::ShowClientError(BMError::Error_CheckTimeReduceOver);
        else
            count.Set(steps + 1);
    }

    void Buy() override
    {
        // The count is read when the request is made, and the popup closes through the callback
        // tied to the server's reply.
        PaymentOf(*this).Send(
            this, [&] { GameServer::DimensionGachaReduceMinuteReq(arg->gacha->ID, count.Value()); },
            GameServer::OnDimensionGachaReduceMinuteAck(), [this] { CloseSelf(); });
    }

    Ref<PBDimensionGachaTimeReduce> arg;
    // The highest count allowed at present, renewed by FollowTheWait.
    std::int32_t maxValue = 0;
};
COMPONENT(PopupboxDimensionGachaTimeReduce)

// Buys a whole wait, which opens a cube that has reached its daily limit once more.
class PopupboxDimensionTimeOverGacha : public CubeWaitPopup {
public:
    Link<ResourceReward> cost;
    FIELDS_OF(CubeWaitPopup, cost)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBPopupboxDimensionTimeOverGacha>(boxArg); }

protected:
    void Start() override
    {
        if (!Prepare(arg->gachaID))
            return;
        // The whole wait in steps: 60 minutes in steps of 10 make 6. A step length of zero gives 0
        // steps instead of a division by zero, and Buy is then not reached.
        const std::int32_t steps = row->ReduceMinute > 0 ? row->ReSummonMinute / row->ReduceMinute : 0;
        countSlider->SetRange(0, static_cast<float>(steps));
        count.Set(steps);
        // The count is fixed here, as nothing listens to the slider, so the player can either pay
        // for all the steps or not buy at all.
        okBtn->SetUsable(owned >= PriceOf(steps));

        const auto price = row->GetReduceTimeResource();
        // The cell is to show the total and not the price of one step: 6 steps at 5 each give 30.
        price->Value1 = PriceOf(steps);
        cost->Init(price);
        // Buying the whole wait leaves none, so the timer gets the present time.
        timer->SetTime(BMUserInfo::GetTime());
    }

private:
    void Buy() override
    {
        // The caller does the actual purchase when this is published. No reply stream is passed
        // here, unlike in the other popup.
        PaymentOf(*this).Send(this, [this] { arg->subjectTimeOverConfirm.Publish(0); }, [this] { CloseSelf(); });
    }

    Ref<PBPopupboxDimensionTimeOverGacha> arg;
};
COMPONENT(PopupboxDimensionTimeOverGacha)
