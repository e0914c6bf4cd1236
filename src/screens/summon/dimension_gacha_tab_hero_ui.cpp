/*
 * Runs the hero tab: selecting a cube, opening it, showing its cards and going back. The reactive
 * values selectGacha, gacha, selectGachaInfo and state drive it, and setting one redraws what
 * follows it. A summon's answer goes to OpenGacha, which hides the controls and plays the keeper's
 * animation; its end calls ShowResult, which publishes the gains and sets the state for the cards.
 * Meanwhile the gains are kept in revealed, because a return to SELECT clears the list that the
 * cards share.
 */
#include "screens/summon/dimension_gacha_tab_hero_ui.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/summons/br_dimension_gacha.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/summons.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/reward_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/npc_requests.h"
#include "net/game_server/summons.h"
#include "net/session/br_net_game_server.h"
#include "screens/summon/cube_displays.h"
#include "screens/summon/cube_gauges.h"
#include "screens/summon/gacha_npc_ui.h"
#include "screens/summon/summon_products.h"
#include "widgets/requests/npc_request_ui.h"
#include "widgets/timers/timer_ui.h"

COMPONENT(DimensionGachaTabHeroUI)

namespace {

using enum DimensionGachaDataDependency::ESTATE;

constexpr std::int32_t SessionEndedText = 1106;
constexpr std::int32_t CompanionsKeptText = "summon.companionsKept"_text;
constexpr std::int32_t WaitShortenedText = 1089;
constexpr std::int32_t GiveUpDrawText = 34577;

constexpr double ShrinkSeconds = 0.5;
constexpr double GrowSeconds = 0.1;
// The buttons below the small cards come when the cards have been dealt.
constexpr double DealSeconds = 3.5;
constexpr double PopSeconds = 0.7;

// Returned by reference, because the tab clears and refills it. The result cards read the same
// list and deal themselves as new while it holds something.
auto& Summoned()
{
    return BRLocalData::Instance().gachaRewardPopupDisplay;
}

void PopInLate(Link<Button> button)
{
    // Scaled to 0 at once, so that the button is out of sight until its turn. The last of 15 small
    // cards starts after 3 seconds, and the button follows half a second later.
    button->Object()->transform.SetLocalScale(0);
    Tweens::Scale(button->Object(), 1, PopSeconds).SetDelay(DealSeconds).SetEase(Ease::OutElastic, 1, 1);
}

void RestoreScale(Link<SceneObject> object)
{
    // A tween that still runs would change the scale again after the reset.
    Tween::KillAllOn(object.Get());
    object->transform.SetLocalScale(1);
}

} // namespace

void DimensionGachaTabHeroUI::Start()
{
    // Without content for the base cube nothing below is wired.
    if (!BMContents::GetGachaInfo(baseGachaID))
        return;
    if (!isTutorialUI)
        SetUIBtnEvent();
    WireRequests();

    state.Subscribe(this, [this](ESTATE shown) { ShowState(shown); });
    gachaNPC->OnComplete().Subscribe(this, [this] { ShowResult(); });
    selectGacha.Subscribe(this, [this](std::int32_t gachaID) {
        // -1 is the value before a cube has been selected.
        if (gachaID != -1)
            ShowSelection(gachaID);
    });
    FollowReplies();
    WatchSessionEnd();
    // Started last, so that the handlers are in place before the cubes come in.
    RunWith(this, InstantiateGachaAsset());
}

// The keeper greets anew, and prices may have changed while another tab was shown.
void DimensionGachaTabHeroUI::Shown()
{
    // The value stays the same, but the notification makes ShowSelection run again.
    selectGacha.SetAndNotify(selectGacha.Value());
}

void DimensionGachaTabHeroUI::FollowReplies()
{
    // Otherwise only the tab's own joins open a cube: other screens send one just to ask.
    GameServer::OnJoinDimensionGachaAck().Subscribe(this, [this](std::int32_t rareness) {
        if (isTutorialUI)
            OpenGacha(rareness);
    });
    // If the screen that asked is gone, its gains have been shown already.
    GameServer::OnDimensionGachaInstantSummonAck().Subscribe(this, [this](std::int32_t rareness) {
        BRNetGameServer::Instance().IsAskerHere() ? OpenPaidGacha(rareness) : ShowNewRecords();
    });
    GameServer::OnBuyDimensionGachaAck().Subscribe(this, [this] { PublishCube(); });
    GameServer::OnDimensionGachaReduceMinuteAck().Subscribe(this, [this](const Rewards& rewards) {
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_OnDimensionGachaReduceMinuteAck");
        // Published before the popup opens, so that the shortened wait already shows behind it.
        PublishCube();
        const auto notice = Ref<PBMaterialConfirm>::Make();
        notice->resourceList = rewards;
        notice->strDescID = WaitShortenedText;
        BMPopupBox::ShowPopupBox(notice);
    });
    OnNewRecords().Subscribe(this, [this] { ShowNewRecords(); });
    OnNewDay().Subscribe(this, [this] { ShowBaseCubeCount(); });
    GameServer::OnSelectGachaChoiceCubeSummonHeroAck().Subscribe(this, [this] { UpdateTouchTextUI(); });
    GameServer::OnGetRequestRewardErrorCallback().Subscribe(this, [this](std::int32_t error) {
        if (error != 0)
            CloseGacha();
    });
}

// A summon whose reply was lost has counted, and its gifts are the player's. An opening that plays shows them when it ends.
void DimensionGachaTabHeroUI::ShowNewRecords()
{
    // OpenGacha hides the controls and ShowResult brings them back, so here and in ShowState their
    // being off means that an opening plays.
    if (!controls->IsOn())
        return;
    ShowOffers();
    ShowStanding();
    // An ordinary cube's cards are dealt from its record and can be dealt again. Those of a select
    // summon come from selectGachaInfo, which new records don't fill, so they stay unless that
    // summon has ended.
    if (!ShowsCards(state.Value()))
        PublishCube();
    else if (!IsSelectSummon())
        ShowCards();
    else if (BMUserInfo::CheckEndSelectSummon(selectGacha.Value())) // otherwise the server still keeps the draw for him
        TellAndClose(CompanionsKeptText);
}

// The cards of a cube go when its wait runs out while they are shown.
void DimensionGachaTabHeroUI::WatchSessionEnd()
{
    const auto runningSession = [this] {
        // Gives the cube whose cards are shown while its wait still runs, and null otherwise.
        const auto cube = ShowsCards(state.Value()) ? gacha.Value() : nullptr;
        return cube && !BromExtentions::IsTimeOver(cube->GetGachaEndTime()) ? cube : nullptr;
    };
    Watch(runningSession).Pairwise().Subscribe(this, [this](const auto& change) {
        // The pair holds the former and the present value, so this catches a session that turns
        // into none. Closing the cards or publishing another record does so too; the last two
        // conditions leave these cases out.
        if (change.first && !change.second && change.first == gacha.Value() && ShowsCards(state.Value()))
            TellAndClose(SessionEndedText);
    });
}

void DimensionGachaTabHeroUI::TellAndClose(std::int32_t stringID)
{
    // The cards stay behind the message until the player confirms it.
    BMPopupBox::ShowMessage(BMString::GetString(stringID))->subjectConfirm.Subscribe(this, [this] { CloseGacha(); });
}

void DimensionGachaTabHeroUI::WireRequests()
{
    simpleUI->subjectDetailRequestInfo.Subscribe(this, [this] {
        // An opening can play while the state is SELECT, so the state alone wouldn't keep the
        // request view from breaking into it.
        if (state.Value() == SELECT && controls->IsShown())
            SelectQuest();
    });
    RequestUI->subjectClose.Subscribe(this, [this] { CloseGacha(); });
}

void DimensionGachaTabHeroUI::ShowState(ESTATE shown)
{
    if (shown == SELECT) {
        // Cards shown after this count as old ones until the next summon. OpenGacha has to copy
        // the list before it closes a view, because the gains would be lost here.
        Summoned().clear();
        selectGachaInfo.Set({});
        DropTakenSelectSummon();
    }
    gachaSelect->Show(shown == SELECT && !isTutorialUI);
    gachaSummon->Show(shown == SUMMON);
    gachaSummon10->Show(shown == SUMMON10);
    tray->Show(shown == SELECT || shown == SUMMON);
    RequestUI->Object()->Show(shown == REQUEST);
    RequestUI->ChangeSceneType(RequestSimpleUI::ESceneType::DIMENSION_GACHA);
    simpleUI->visible.Set(shown == SELECT);
    scrollrect->SetVerticalPosition(1);
    // PopInLate may have left these buttons at scale 0 with a tween still waiting; without the
    // reset they could be invisible in the next view. For the same reason ShowResult and
    // ShowCubeResult set the state first and call PopInLate after it.
    for (const auto& button : {gachaCubeResetBtn1_10, gachaCubeResetBtn10_10, selectGachaSummon, selectGachaReward})
        RestoreScale(button->Object());
    ShowStanding();

    // An opening that plays sees to the keeper when it ends.
    if (!controls->IsOn())
        return;
    gachaSummonBtnNpc->Object()->Show(shown == REQUEST);
    skipHint->Show(shown != REQUEST);
    SetActiveZudor(!ShowsCards(shown));
    if (selectGacha.Value() != -1)
        gachaNPC->SetState(shown);
}

// Shows or hides the keeper. Among the cubes she makes way for the selected one's banner.
void DimensionGachaTabHeroUI::SetActiveZudor(bool active)
{
    // The selected cube may have no entry here, which counts as having no banner.
    const auto cube = eventGachaObject.find(selectGacha.Value());
    const bool hasBanner = cube != eventGachaObject.end() && cube->second.banner->bannerExist;
    // The banner overrules the caller's wish among the cubes alone: in REQUEST the keeper is seen
    // even if the selected cube has one.
    gachaNPC->Object()->Show(active && !(hasBanner && state.Value() == SELECT));
}

void DimensionGachaTabHeroUI::OpenPaidGacha(std::int32_t specialType)
{
    resetParticle->Play();
    BMSound::Instance()->PlayAudioClipEffectSound("OnDimensionGachaInstantSummonAck");
    OpenGacha(specialType);
}

void DimensionGachaTabHeroUI::OpenGacha(std::int32_t specialType)
{
    using Opening = GachaNPCUI::ESTATE;
    const Opening opening = specialType == 2   ? Opening::GACHA_SPECIAL_SPECIAL
                            : specialType == 1 ? Opening::GACHA_SPECIAL
                                               : Opening::GACHA_NORMAL;
    // Copied before CloseGacha can bring the state back to SELECT, which empties the list.
    revealed = Summoned();
    _subjectGachaAnimationBegin.Publish(0);
    if (state.Value() == REQUEST)
        CloseGacha();
    // The result belongs to this cube, which need not be the one selected by now. ShowResult
    // publishes the record of the selected cube, so the selection is put right first.
    if (summonedGacha != -1)
        selectGacha.Set(summonedGacha);
    ShowBaseCubeCount();
    controls->Show(false);
    glory->Show(false);
    gachaSummonBtnNpc->Object()->Show(opening == Opening::GACHA_NORMAL);
    gachaNPC->Object()->Show(true);
    gachaNPC->SetState(opening);
    // The cards of the former result shrink away. ShowResult gives both areas their size back: the
    // grid at once, the large cards over a tenth of a second.
    for (const auto& cards : {gachaSummon, gachaSummon10})
        Tweens::Scale(cards, 0, ShrinkSeconds).SetEase(Ease::InCubic);
    RunWith(this, LoadWhatIsRevealed());
}

// One hero in each frame of the opening, so that none of the reveal's frames waits for a picture.
Sequence DimensionGachaTabHeroUI::LoadWhatIsRevealed()
{
    // Goes through a copy, because ShowResult may empty revealed while this waits for a frame, and
    // the loop would then run over a list that is gone.
    for (const auto& product : Rewards(revealed)) {
        co_await NextFrame();
        SummonProducts::LoadPictures(*product);
    }
}

void DimensionGachaTabHeroUI::ShowResult()
{
    // Comes before the cards are published, since they read this list to choose how they are
    // dealt. The exchange leaves revealed empty, so the same gains can't be put back twice.
    Summoned() = std::exchange(revealed, {});
    gachaNPC->Object()->Show(false);
    gachaNPC->SetState(GachaNPCUI::ESTATE::WAIT);
    gachaSummonBtnNpc->Object()->Show(false);
    // Has to come before the state is set, because ShowState stops early while the controls are
    // off.
    controls->Show(true);
    glory->Show(true);
    RestoreScale(gachaSummon10);
    Tweens::Scale(gachaSummon, 1, GrowSeconds).SetEase(Ease::OutElastic, 1, 1);

    if (IsSelectSummon()) {
        selectGachaInfo.SetAndNotify(Summoned());
        // A second draw from the cards finds the state at SUMMON10 already; notifying makes
        // ShowState run all the same.
        state.SetAndNotify(SUMMON10);
        PopInLate(selectGachaSummon);
        PopInLate(selectGachaReward);
    } else {
        ShowCubeResult();
    }
    ShowOffers();
    _subjectGachaAnimationEnded.Publish(0);
}

void DimensionGachaTabHeroUI::ShowCubeResult()
{
    PublishCube();
    if (!gacha.Value()) { // it has ended during the opening
        // Copied first, because SELECT clears the list that the popup needs.
        const Rewards won = Summoned();
        state.SetAndNotify(SELECT);
        BMPopupBox::ShowPopupboxReward(won);
        return;
    }
    // A cube of 3 slots gets the large cards and one of 4 the grid, by the same limit that the
    // cards use for themselves.
    if (gacha.Value()->GetGachaCount() <= LargeCards) {
        state.SetAndNotify(SUMMON);
        BMPopupBox::ShowPopupboxReward(Summoned());
        return;
    }

    state.SetAndNotify(SUMMON10);
    PopInLate(gachaCubeResetBtn1_10);
    PopInLate(gachaCubeResetBtn10_10);
    // A panel hides itself in Init when the cube isn't a choice cube, so the search may find none,
    // and then nothing plays.
    const auto choice = std::ranges::find_if(choiceCubeUIs, [](const auto& panel) { return panel->IsShown(); });
    if (choice != choiceCubeUIs.end())
        (*choice)->DoPlay();
    BMPopupBox::ShowPopupboxUnitReward(Summoned());
}

// What the selected cube has given last. It is no news, so its cards are dealt quickly.
void DimensionGachaTabHeroUI::ShowCards()
{
    // Must come before the record is published, or the cards would be dealt as new.
    Summoned().clear();
    PublishCube();
    if (const auto cube = gacha.Value())
        state.Set(cube->GetGachaCount() > LargeCards ? SUMMON10 : SUMMON);
    else
        CloseGacha();
}

void DimensionGachaTabHeroUI::PublishCube()
{
    // Notifies even if the record is the same as before, so that the cards and the tally are drawn
    // again. It may publish none, which those widgets pass over.
    gacha.SetAndNotify(BMUserInfo::GetDimensionGacha(selectGacha.Value()));
    ShowBaseCubeCount();
}

void DimensionGachaTabHeroUI::HandleBackButton()
{
    if (state.Value() == SELECT) {
        // While bLoadGachaAsset is false the press does nothing.
        if (bLoadGachaAsset)
            BMScene::PreScene();
    } else if (state.Value() == REQUEST || !IsSelectSummon()) {
        // The gains of an ordinary cube are the player's already, so closing its cards costs him
        // nothing. Leaving a select summon gives up its draw, which is why that case asks first.
        CloseGacha();
    } else if (!request.IsBusy()) { // else the draw is being kept, or makes way for another
        BMPopupBox::ShowQuestion(BMString::GetString(GiveUpDrawText), this, [this] { CloseGacha(); });
    }
}
