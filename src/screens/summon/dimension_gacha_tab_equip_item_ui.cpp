/*
 * Runs the equipment tab from the price to the result. Start waits for the tab's cube and lets
 * InitUI wire the offers of the running events; a press asks about the price, sends the request
 * and, once it is answered, OpenGacha plays the keeper's animation, whose end calls ShowResult.
 * Paid and video draws share one request guard, which the buttons check before they act. The
 * result popup can start the next round through SendGachaPacket.
 */
#include "screens/summon/dimension_gacha_tab_equip_item_ui.h"

#include "base/enums/rewards/eevent.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_event_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/summon_objects.h"
#include "data/rules/items/accessories.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/tweens.h"
#include "framework/actions/admob.h"
#include "framework/actions/video_offer.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/story/bm_tutorial.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/events.h"
#include "net/protocol/game/accessories.h"
#include "net/protocol/game/events.h"
#include "screens/summon/cube_displays.h"
#include "screens/summon/gacha_npc_ui.h"
#include "screens/summon/summon_products.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(DimensionGachaTabEquipItemUI)

namespace {

constexpr auto Video = AdvertisingType::AdvertisingType_Gacha;

constexpr std::int32_t PriceQuestionText = 35486;
constexpr std::int32_t VideoLoadedText = 34306;

constexpr double PressSeconds = 0.5;
constexpr double BannerLeavesSeconds = 0.5;
constexpr double BannerReturnsSeconds = 0.1;

} // namespace

void DimensionGachaTabEquipItemUI::Start()
{
    // This tab has no choice of cubes, so its one number serves the keeper as both id and type.
    gachaNPC->gachaID = gachaNPC->gachaType = fakeGachaID;
    gachaNPC->OnComplete().Subscribe(this, [this] { ShowResult(); });
    BMEvent::GetEventNPCCube2(fakeGachaID).Subscribe(this, [this](Link<SceneObject> cube) {
        // An event's cube takes the place of the keeper's own, which is hidden so that the two
        // don't show together. Without one the keeper's cube stays, and the offers are set up all
        // the same.
        if (cube) {
            gachaNPC->TakeCube(cube);
            gachaNPC->slelectCubeAnimation = cube->GetBelow<SkeletonGraphic>();
            gachaNPC->cubeAnimation->Object()->Show(false);
        }
        InitUI();
    });
}

void DimensionGachaTabEquipItemUI::InitUI()
{
    auto events = BMEvent::TryGetEventTime(EventKind::EquipmentSummon);
    // With no event running, the notice stays in place of the offers and nothing below is wired.
    if (events.empty())
        return;
    closedNotice->Show(false);
    // This order decides whose Arg2 supplies the terms further down: that of the event in front.
    SortBy(events, [](const auto& event) { return event->UID; });
    std::vector<std::int32_t> groups;
    for (const auto& event : events)
        groups.push_back(BMEvent::ArgumentToInt(event->Arg1));
    // Offer takes the first group with the wanted number of draws, so sorting makes the lowest id
    // win: of groups 12 and 7 with one draw each, 7 gets the button.
    std::ranges::sort(groups);

    const bool hasSingleDraw = Offer(groups, 1, summon1Btn, summon1Cost);
    Offer(groups, 10, summon10Btn, summon10Cost);
    // If one of these fails, the video button gets no handler and is never shown from here.
    if (hasSingleDraw && BMAdmob::IsValid() && !BMTutorial::IsPlaying())
        OfferVideos();

    // The box in the scene serves as a template; its copy is filled with the terms and shown.
    const auto terms = summonInfo->MakeTwin();
    terms->SetStringInfo(BMEvent::StringToList(events.front()->Arg2));
    terms->Object()->Show(true);
}

bool DimensionGachaTabEquipItemUI::Offer(const std::vector<std::int32_t>& groups, std::int32_t draws, Link<Button> button,
                                         Link<ResourceReward> price)
{
    // Compares the number of draws of each group, not the group's id, with the wanted one.
    const auto found = std::ranges::find(groups, draws, BMUnit::GetAccessoryGachaCount);
    button->Object()->Show(found != groups.end());
    if (found == groups.end())
        return false;
    price->Init(BMUnit::GetAccessoryGachaCost(*found));
    // The group is copied into the handler, because the list that found points into is gone by the
    // time of a press. Of quick presses within half a second the first alone counts, so a double
    // tap asks once.
    button->OnPress().ThrottleFirst(PressSeconds).Subscribe(this, [this, group = *found] {
        if (!request.IsBusy())
            SendGachaPacket(group, /*bImmediately=*/false);
    });
    return true;
}

// An ordinary purchase passes through here twice: the first call asks, and the player's yes calls
// again with bImmediately set.
void DimensionGachaTabEquipItemUI::SendGachaPacket(std::int32_t gachaGroupID, bool bImmediately)
{
    if (bImmediately) {
        request.Send(
            this,
            [&] {
                // Noted where the request goes out, so that the result popup names the group that
                // the server was asked for.
                drawnGroup = gachaGroupID;
                GameServer::AccessoryGachaReq(gachaGroupID);
            },
            [this] { OpenGacha(); });
        return;
    }
    const auto question = Ref<PBCostYesNo>::Make();
    question->cost = BMUnit::GetAccessoryGachaCost(gachaGroupID);
    question->strDesc =
        BMString::GetString(PriceQuestionText, question->cost->Value1, BMUnit::GetAccessoryGachaCount(gachaGroupID));
    question->subjectYes.Subscribe(this, [this, gachaGroupID] { SendGachaPacket(gachaGroupID, /*bImmediately=*/true); });
    BMPopupBox::ShowPopupBox(question);
}

void DimensionGachaTabEquipItemUI::OfferVideos()
{
    const auto loadNext = [] {
        if (VideoOffer::LeftToday(Video) > 0)
            BMAdmob::LoadAD(Video);
    };
    GameServer::OnAdvertisingCheck().Subscribe(this, [this, loadNext] {
        loadNext(); // the count may have been yesterday's
        // The button appears with the server's answer and not before, so it can't show an outdated
        // count.
        btnAd->Object()->Show(true);
        UpdateAdButton();
    });
    // Both events change what the button has to say: a video is ready, or a draw has been earned.
    BMAdmob::OnLoadAsObservableAdvertise(Video).Merge(BMAdmob::OnCompleteAsObservableAdvertise(Video)).Subscribe(this, [this] {
        UpdateAdButton();
    });
    BMAdmob::OnVideoClosedAsObservableAdvertise(Video).Subscribe(this, [this] {
        // This is the blocker handed to VideoOffer::Play. If it weren't lifted here, it would go
        // on covering the tab.
        touchBlocker->Show(false);
        BMAdmob::LoadAD(Video);
        UpdateAdButton();
    });
    btnAd->OnPress().Debounce(VideoOffer::PressLull).Subscribe(this, [this] {
        // Debounce lets this run a while after the press. By then a request may have begun or the
        // button may be gone, so both are checked now.
        if (request.IsBusy() || !btnAd->IsShown())
            return;
        // One button serves both steps: it plays a video until one has been seen, and then claims
        // the draw.
        BMAdmob::IsRewardAcceptable(Video) ? ClaimVideoDraw() : VideoOffer::Play(Video, touchBlocker);
    });
    loadNext();
    // The answer draws.
    KeepDrawn(this, [] { GameServer::AdvertisingCheckReq(ToInt(Video)); });
}

void DimensionGachaTabEquipItemUI::UpdateAdButton()
{
    const bool isEarned = BMAdmob::IsRewardAcceptable(Video);
    const Color lettering = isEarned ? Color::Named("onAmber") : Color::White();
    rewardReadyLook->Show(isEarned);
    btnAdText->SetText(VideoOffer::LeftToday(Video), VideoOffer::MostInADay(Video));
    btnAdTextDesc->SetStringID(VideoOffer::ButtonText(Video, VideoLoadedText), lettering);
}

// The draw stays earned until the server has granted it.
void DimensionGachaTabEquipItemUI::ClaimVideoDraw()
{
    const auto granted = [this] {
        // Takes the place of a group's id, so that the result popup can tell this draw from a
        // bought one.
        drawnGroup = PBAccessoryGachaResult::ForVideo;
        UpdateAdButton();
        OpenGacha();
    };
    request.Send(this, [&] { GameServer::AdvertisingRewardReq(ToInt(Video)); }, GameServer::OnGetAdvertisingReward(), granted);
}

void DimensionGachaTabEquipItemUI::OpenGacha()
{
    // The gains are in the player's state before the animation starts, so it can hint at them: one
    // special piece among ten is enough for the special opening.
    const bool isSpecial = AnyOf(BMUserInfo::State().accessoryGachaEquipItemResult, SummonProducts::IsSpecialEquipment);
    _subjectGachaAnimationBegin.Publish(0);
    gachaSelectObject->Show(false);
    // The banner shrinks while it turns once around. ShowResult restores just the scale, since a
    // turn of 360 degrees ends where it began.
    Tweens::Scale(banner, 0, BannerLeavesSeconds).SetEase(Ease::InOutCubic);
    Tweens::RotateBy(banner, {0, 0, 360}, BannerLeavesSeconds);
    gachaNPC->Object()->Show(true);
    gachaNPC->SetState(isSpecial ? GachaNPCUI::ESTATE::GACHA_SPECIAL : GachaNPCUI::ESTATE::GACHA_NORMAL);
}

void DimensionGachaTabEquipItemUI::ShowResult()
{
    gachaNPC->Object()->Show(false);
    gachaNPC->SetState(GachaNPCUI::ESTATE::WAIT);
    gachaSelectObject->Show(true);
    Tweens::Scale(banner, 1, BannerReturnsSeconds).SetEase(Ease::OutElastic);

    const auto& player = BMUserInfo::State();
    const auto result = Ref<PBAccessoryGachaResult>::Make();
    result->gachaEquipItemList = player.accessoryGachaEquipItemResult;
    result->gachaAccessoryList = player.accessoryGachaAccessoryResult;
    result->gachaGroupID = drawnGroup;
    // A wish to draw again comes back with a group's id and meets the price question like a first
    // draw.
    result->subjectSummon.Subscribe(this, [this](std::int32_t group) { SendGachaPacket(group, /*bImmediately=*/false); });
    BMPopupBox::ShowPopupBox(result);
    // Comes last, so that followers find the popup already open.
    _subjectGachaAnimationEnded.Publish(0);
}
