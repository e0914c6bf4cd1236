/*
 * Runs the buttons of the battle screen: speed, auto play, repeating, skill switches, starting a
 * turn and giving up. Init binds the battle and has to come first, as the handlers read it;
 * InitNormalMode adds the start button once its asset has loaded. Presses act on the battle, whose
 * signals in turn show or hide the auto and start buttons. The chosen speed is kept in
 * speedPlayOn, so that it can be put back after a skill or a pause.
 */
#include "battle/scene/battle_controls.h"

#include "base/records/account/br_resource_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/core/control_step.h"
#include "battle/core/unit_loading.h"
#include "content/assets/asset.h"
#include "content/texts/bm_string.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/battle.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "widgets/cells/cell_parts.h"

COMPONENT(BattleControls)

namespace {

constexpr std::int32_t GiveUpQuestionText = 5388;
constexpr std::int32_t NoGivingUpText = 5389;
constexpr std::int32_t StillLockedText = 8414;
constexpr std::int32_t CountDownText = 14162;
constexpr std::int32_t RepeatStoppedText = 16504;

constexpr std::int32_t FirstDungeon = 1;
constexpr float CountDownFontSize = 42;
constexpr float GuideDelay = 10;

// Auto play and the skill switches come with the first victory.
void WhenUnlocked(const std::function<void()>& action)
{
    if (BMContents::CheckDungeonClear(FirstDungeon))
        action();
    else
        BMPopupBox::ShowToast(BMString::GetString(StillLockedText));
}

} // namespace

void BattleControls::Init(Link<Battle> played)
{
    battle = played;
    battle->nextTurnWaitTime = nextTurnWaitTime;
    // Before the speed comes into force, since a pause saves it.
    speedPlayOn = BMUserInfo::GetContentsSpeedState(battle->content);
    // Hidden until UpdateSpeed and OnUpdateAuto decide which one of each pair applies.
    for (const auto& button : {speedPlay1x, speedPlay2x, autoBtn, manualBtn})
        ShowPart(button, false);

    OnPress(speedPlay1x, [this] { UpdateSpeed(false); });
    OnPress(speedPlay2x, [this] { UpdateSpeed(true); });
    // A skill may have left its slow motion on.
    battle->OnAutoPlay.Merge(battle->OnStepClosed).Subscribe(this, [this] { UpdateSpeed(speedPlayOn); });
    InitAuto();
    InitRepeat();
    AutoSkillOption();
}

void BattleControls::Destroyed()
{
    // Released first, so that the speed set last is 1 and no battle speed is carried out of the
    // battle.
    pause.Release();
    BMUnit::SetCurrentGameSpeed(1);
}

void BattleControls::OnPress(Link<Button> button, std::function<void()> action)
{
    if (button)
        button->OnPress().Subscribe(this, std::move(action));
}

void BattleControls::UpdateSpeed(bool speed)
{
    // Once the result is open, neither a press nor a closing step may change the speed.
    if (BMPopupBox::CheckPopupBox("PopupboxDungeonResult"_popup))
        return;
    speedPlayOn = speed;
    // Each button stands for the speed it switches to: speedPlay1x is visible at high speed, and
    // pressing it returns to normal.
    ShowPart(speedPlay1x, speed);
    ShowPart(speedPlay2x, !speed);
    BMUnit::SetCurrentGameSpeed(speed ? BMContents::GetHighSpeed() : BMContents::GetNormaSpeed());
    BMUserInfo::SetContentsLocalDataSpeed(battle->content, speed);
}

void BattleControls::InitAuto()
{
    battle->OnUpdateAuto.Subscribe(this, [this] {
        ShowPart(autoBtn, IsAutoPlayOffered(*battle) && !battle->autoPlayOn);
        ShowPart(manualBtn, IsAutoPlayOffered(*battle) && battle->autoPlayOn);
    });
    OnPress(autoBtn, [this] { WhenUnlocked([this] { UpdateAuto(*battle, true); }); });
    OnPress(manualBtn, [this] {
        const auto playByHand = [this] { UpdateAuto(*battle, false); };
        // Playing by hand ends a running series, so the player is asked first. Unless the series
        // is stopped there, auto play stays on.
        if (battle->repeatStatus == ERepeatStatus::Repeat)
            AskWhetherToStopRepeating(playByHand);
        else
            playByHand();
    });
}

void BattleControls::InitRepeat()
{
    // In a template without the repeat button the battle counts as not repeating, whatever
    // repeatCount says.
    const bool repeats = repeatBtn && BMUserInfo::State().dungeonRepeatPlayInfo->repeatCount > 0;
    battle->repeatStatus = repeats ? ERepeatStatus::Repeat : ERepeatStatus::None;
    ShowPart(repeatBtn, repeats);
    OnPress(repeatBtn, [this] { AskWhetherToStopRepeating([] {}); });
}

void BattleControls::AskWhetherToStopRepeating(std::function<void()> onStop)
{
    const DungeonRepeatPlay& series = *BMUserInfo::State().dungeonRepeatPlayInfo;
    const auto question = Ref<PBDungeonRepeatStop>::Make();
    question->repeatCount = series.repeatCount;
    // The battle under way counts too: a playCount of 2 is passed on as 3.
    question->repeatPlayCount = series.playCount + 1;
    question->repeatReward = series.rewards;
    question->winCount = series.winCount;
    question->loseCount = series.loseCount;
    question->repeatStopCallback.Subscribe(this, [this, onStop] {
        // Changed before onStop runs, so that whatever it triggers already finds the series
        // stopped, and a later press of manualBtn doesn't ask again.
        battle->repeatStatus = ERepeatStatus::RepeatStop;
        ShowPart(repeatBtn, false);
        onStop();
        BMPopupBox::ShowToast(BMString::GetString(RepeatStoppedText));
    });
    BMPopupBox::ShowPopupBox(question);
}

void BattleControls::LockAutoAndRepeat()
{
    for (const auto& button : {autoBtn, manualBtn, repeatBtn})
        if (button)
            button->SetUsable(false);
}

void BattleControls::AutoSkillOption()
{
    OnPress(btnSkillOnOff, [this] {
        WhenUnlocked([this] {
            const auto switches = Ref<PBSkillOnOff>::Make();
            switches->partyInfo = battle->userParty;
            // The callback holds its own link to the battle and checks it, since the popup may
            // still save when the battle is gone.
            switches->saveAction = [battle = battle] {
                if (battle)
                    SetSkillOnOff(*battle);
            };
            BMPopupBox::ShowPopupBox(switches);
        });
    });
    // The end saves them as they are.
    battle->OnEnd.Subscribe(this, [this] {
        if (btnSkillOnOff)
            btnSkillOnOff->SetUsable(false);
        // An open popup could still change the switches after the battle's end, so disabling the
        // button isn't enough.
        BMPopupBox::ClosePopupBox("PopupboxSkillOnOff"_popup);
    });
}

Sequence BattleControls::InitNormalMode(Link<SceneObject> parent)
{
    if (countDown) {
        countDown->SetFontSize(CountDownFontSize);
        countDown->SetText(BMString::GetString(CountDownText));
    }
    const auto button = co_await Next(CellParts::Make("BtnTurnAction", parent));
    // Nothing is subscribed without the button, which is why OfferStart and WithdrawStart can use
    // startTurn unchecked.
    if (!button)
        co_return;
    button->Show(false);
    startTurn = button->Get<Button>();

    battle->OnOfferControl.Subscribe(this, [this] { OfferStart(); });
    battle->board.currentStep.Subscribe(this, [this](EPlayStepType step) {
        if (step == EPlayStepType::UnitAction)
            WithdrawStart();
    });
    battle->OnEnd.Subscribe(this, [this] { WithdrawStart(); });

    // Loaded after the subscriptions, so that control offered in the meantime isn't missed. Until
    // it arrives startTurnParticle is empty, which ShowPart has to accept.
    if (const auto guide = co_await BMAsset::LoadAsObservable("particle/ui/gameobject", "ef_ui_action_start_guide")) {
        startTurnParticle = guide->Instantiate(button);
        startTurnParticle->Show(false);
    }
}

void BattleControls::OfferStart()
{
    startTurn->Object()->Show(true);
    // A new offer starts the wait afresh; an earlier wait left running would show the guide too
    // soon.
    guideDelay.Kill();
    guideDelay =
        Tween::Idle(this, BMUnit::ConvertDefaltTimeScale(GuideDelay)).OnComplete([this] { ShowPart(startTurnParticle, true); });
}

void BattleControls::WithdrawStart()
{
    // A wait left running would switch the guide on under the hidden button, and the next offer
    // would show it at once.
    guideDelay.Kill();
    startTurn->Object()->Show(false);
    ShowPart(startTurnParticle, false);
}

void BattleControls::SetDrag(bool isHeld)
{
    // Letting go brings the button back only while control is open and the battle undecided, so a
    // drag that outlasts the turn doesn't revive it.
    ShowPart(startTurn, !isHeld && battle->isControlOpen && !battle->checkGameEnd);
}

void BattleControls::Puase()
{
    // Further presses are ignored while the sequence runs, so there is only one question at a
    // time.
    if (MayPause() && !pausing.IsRunning())
        pausing = RunWith(this, AskWhetherToGiveUp());
}

// A battle that is decided can't be given up any more.
bool BattleControls::MayPause() const
{
    return battle && !battle->checkGameEnd && !BMScene::isMoveScene() &&
           !BMPopupBox::CheckPopupBox("PopupboxDungeonResult"_popup);
}

bool BattleControls::CanBeGivenUp() const
{
    return battle && battle->dungeonID != FirstDungeon;
}

Sequence BattleControls::AskWhetherToGiveUp()
{
    co_await Seconds(PauseDelay);
    // The battle may have been decided, or the scene have begun to change, during the delay, so
    // the check is repeated.
    if (!MayPause())
        co_return;
    if (!CanBeGivenUp()) {
        // This message comes before the hold, so the battle isn't paused for it.
        const auto message = BMPopupBox::ShowMessage(BMString::GetString(NoGivingUpText));
        co_await Next(message->subjectConfirm);
        co_return;
    }

    pause.Hold();
    const auto question = BMPopupBox::ShowQuestion(BMString::GetString(GiveUpQuestionText), this, [this] { GiveUp(*battle); });
    question->strTitle = BMString::GetString("battle.paused"_text);
    question->strYesBtn = "battle.giveUp"_text;
    question->strNoBtn = "battle.resume"_text;
    question->isYesALoss = true;
    // Either answer ends the wait, so the hold is released after a yes as well.
    co_await Next(question->subjectYes.Merge(question->subjectNo));
    pause.Release();
    // Puts the chosen speed back in force. If the result is open by then, UpdateSpeed leaves
    // everything as it is.
    UpdateSpeed(speedPlayOn);
}
