/*
 * Lets the player spend a resurrection point on healing the heroes or on reviving a fallen one.
 * The value state holds the chosen tab and ShowTab redraws from it; a confirm button leads to a
 * question, the question to a request, and a granted request to an animation that ends by closing
 * the box. bSendPacket and the touch block are set together when a request goes out and taken back
 * if it is refused.
 */
#include "base/enums/bm_error.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/heart_heater.h"
#include "net/protocol/game/heart_heater.h"
#include "net/session/request_guard.h"
#include "screens/heart_heater/effects.h"
#include "screens/heart_heater/heart_heater_resurrection_scroll_view.h"

namespace {

constexpr std::int32_t HealTitleText = 35517;
constexpr std::int32_t HealQuestionText = 35518;
constexpr std::int32_t ResurrectionTitleText = 35519;
constexpr std::int32_t ResurrectionQuestionText = 35520;
constexpr std::int32_t HealedText = 35522;
constexpr std::int32_t ResurrectedText = 35523;

} // namespace

// A resurrection point, which either heals all heroes or revives one.
class PopupBoxHeartHeaterResurrection : public PopupBoxBase {
public:
    Link<Button> confirmHealBtn, confirmResurrectionBtn, closeBtn;
    Link<Toggle> resurrectionBtn, healBtn;
    Link<Button> closeResurrectionLayout;
    Link<SceneObject> resurrectionLayout; // the panel of the fallen
    Link<HeartHeaterResurrectionScrollView> scrollView;
    Link<SceneObject> touchBlockLayout; // shown from the request to the end of the animation
    // In seconds. The box waits this long before the toast and the closing, so a value shorter
    // than the animation cuts it off.
    float healAnimationDuration = 0, resurrectionAnimationDuration = 0;
    // These are optional. The objects hold tween animations.
    Link<ParticleSystem> particleHeal;
    Link<SceneObject> healAnis, resurrectionAnis, healBtnAnimation, resurrectionBtnAnimation;
    FIELDS_OF(PopupBoxBase, confirmHealBtn, confirmResurrectionBtn, closeBtn, resurrectionBtn, healBtn, closeResurrectionLayout,
              resurrectionLayout, scrollView, touchBlockLayout, healAnimationDuration, resurrectionAnimationDuration,
              particleHeal, healAnis, resurrectionAnis, healBtnAnimation, resurrectionBtnAnimation)

    // For testers.
    void TestPlayHeal() { Run(PlayHealAnimation()); }
    void TestPlayResurrection() { Run(PlayResurrectionAnimation()); }
    METHODS(TestPlayHeal, TestPlayResurrection)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        closeResurrectionLayout->OnPress().Subscribe(this, [this] { resurrectionLayout->Show(false); });
        state.Subscribe(this, [this] { ShowTab(); });
        resurrectionBtn->OnSwitchedOn().Subscribe(this, [this] { OpenResurrectionTab(); });
        // The close button hides the panel without changing the tab, so OnSwitchedOn would not
        // fire again. A press on the tab already chosen brings the panel back through this
        // handler.
        resurrectionBtn->OnPress().NotNone().Subscribe(this, [this] { resurrectionLayout->Show(!IsHealing()); });
        healBtn->OnSwitchedOn().Subscribe(this, [this] { state.Set(State::HEAL); });
        // The list is taken once, and its selection is what UpdateButtons and the request go by.
        scrollView->SetItemList(BMUserInfo::GetHeartHeaterDiedUnitList());
        scrollView->OnSelectUnit().Subscribe(this, [this] { UpdateButtons(); });
        confirmHealBtn->OnPress().Subscribe(
            this, [this] { Ask(HealTitleText, BMString::GetString(HealQuestionText), [this] { SendHeal(); }); });
        confirmResurrectionBtn->OnPress().Subscribe(this, [this] { AskResurrection(); });
        touchBlockLayout->Show(false);
        // After a lost reply the run may tell that the wish has been granted.
        GameServer::OnJoinaHeartHeaterAck().Subscribe(this, [this] {
            if (BMUserInfo::IsClearHeartHeaterRoute(BMUserInfo::GetHeartHeaterCurrentIndex()))
                CloseSelf();
        });
    }

private:
    enum class State { SURRECTION, HEAL };

    bool IsHealing() const { return state.Value() == State::HEAL; }
    bool IsHeroChosen() const { return scrollView->GetSelectUnitUID() != HeartHeaterResurrectionScrollView::Nobody; }

    // The tab that is not chosen beckons.
    void ShowTab()
    {
        UpdateButtons();
        resurrectionLayout->Show(!IsHealing());
        HeartHeater::PlayEffect(IsHealing() ? resurrectionBtnAnimation : healBtnAnimation);
        // The chosen tab's animations go back to their beginning, so it does not stay caught in
        // mid-movement.
        for (const auto& animation : TweenAnimation::AllOn(IsHealing() ? healBtnAnimation : resurrectionBtnAnimation))
            animation->Rewind();
    }

    void OpenResurrectionTab()
    {
        // SetAndNotify redraws even if the value is SURRECTION already, which shows the panel
        // again.
        if (!BMUserInfo::GetHeartHeaterDiedUnitList().empty())
            return state.SetAndNotify(State::SURRECTION);
        // With nobody fallen, state is left alone and the toggle goes back to healing, so the tabs
        // and state agree.
        BMPopupBox::ShowClientError(BMError::Error_HeartHeaterNoHaveResurrectionUnit);
        healBtn->SetOn(true);
    }

    void UpdateButtons()
    {
        confirmResurrectionBtn->Object()->Show(!IsHealing());
        confirmHealBtn->Object()->Show(IsHealing());
        // Reviving needs a chosen hero, healing does not; both stay unusable while a request is
        // out or once it has been granted.
        confirmResurrectionBtn->SetUsable(IsHeroChosen() && !bSendPacket);
        confirmHealBtn->SetUsable(!bSendPacket);
    }

    void SetSent(bool isSent)
    {
        // The flag is set before UpdateButtons, which reads it.
        bSendPacket = isSent;
        touchBlockLayout->Show(isSent);
        UpdateButtons();
    }

    void Ask(std::int32_t titleID, std::string question, std::function<void()> send)
    {
        BMPopupBox::ShowQuestion(std::move(question), this, std::move(send))->strTitle = BMString::GetString(titleID);
    }

    void AskResurrection()
    {
        // With nobody chosen, or a hero the player no longer has, the lookup finds none and the
        // error is shown instead of the question.
        const auto hero = BMUserInfo::GetUnitInfo(scrollView->GetSelectUnitUID());
        if (!hero)
            return BMPopupBox::ShowClientError(BMError::Error_HeartHeaterSelectResurrectionUnit);
        const auto name = BMString::GetString(BMUnit::GetUnitNameStringID(hero->ID));
        Ask(ResurrectionTitleText, BMString::GetString(ResurrectionQuestionText, name), [this] { SendResurrection(); });
    }

    void SendHeal()
    {
        // SetSent(true) sits in the sending step, so the box is blocked just before the request
        // leaves. The success handler does not undo it: the block stays through the animation
        // until the box closes.
        request.Send(
            this,
            [&] {
                SetSent(true);
                GameServer::HeartHeaterHealAllReq();
            },
            GameServer::OnHeartHeaterHealAllAck(), [this] { Run(PlayHealAnimation()); }, [this] { SetSent(false); });
    }

    void SendResurrection()
    {
        // The course is that of SendHeal, except that the server is told which hero to revive.
        const auto revived = [this] { Run(PlayResurrectionAnimation()); };
        request.Send(
            this,
            [&] {
                SetSent(true);
                GameServer::HeartHeaterResurrectionReq(scrollView->GetSelectUnitUID());
            },
            GameServer::OnHeartHeaterResurrectionAck(), revived, [this] { SetSent(false); });
    }

    Sequence PlayHealAnimation()
    {
        HeartHeater::PlayEffect(healAnis, particleHeal);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_heal");
        co_await CloseAfter(healAnimationDuration, HealedText);
    }

    Sequence PlayResurrectionAnimation()
    {
        scrollView->PlayResurrectionAnimation();
        HeartHeater::PlayEffect(resurrectionAnis);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_light");
        co_await CloseAfter(resurrectionAnimationDuration, ResurrectedText);
    }

    Sequence CloseAfter(float seconds, std::int32_t toastID)
    {
        // After a request the block is already up, but the test methods come here without SetSent.
        touchBlockLayout->Show(true);
        // Keeps the box from being dismissed during the wait; CloseSelf below still ends it.
        isNotClose = true;
        co_await Seconds(seconds);
        BMPopupBox::ShowToast(BMString::GetString(toastID));
        CloseSelf();
    }

    // Starts on healing, which is open even when nobody has fallen.
    Reactive<State> state{State::HEAL};
    bool bSendPacket = false; // the point serves once, so only a refusal clears it
    AimedGuard request;
};
COMPONENT(PopupBoxHeartHeaterResurrection)
