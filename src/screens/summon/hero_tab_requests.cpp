/*
 * Turns presses on the hero tab into questions, popups and requests to the server. GachaSummon
 * decides between a new opening and the last cards, and OpenNewSession picks the kind of request;
 * Buy and ShortenWait serve the paid ways. The requests share one guard, request, and those that
 * open a cube note it in summonedGacha before they go out. A base cube at its daily limit is led
 * to SendTimeOverGacha from each of these paths, so that it can't be opened at the usual terms.
 */
#include "screens/summon/dimension_gacha_tab_hero_ui.h"

#include "base/records/summons/br_dimension_gacha.h"
#include "base/records/summons/br_dimension_gacha_summon.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/summons.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/instant_summon.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/summons.h"
#include "screens/summon/cube_gauges.h"
#include "screens/summon/gacha_npc_ui.h"

namespace {

constexpr std::int32_t CubeStillFullText = 28935;
constexpr std::int32_t NotAvailableText = 28889;
constexpr std::int32_t DrawAgainText = 34578;

// Both go to the server as the kind of summon, so their values can't be changed on this side
// alone.
constexpr std::int32_t TimedSummon = 0;
constexpr std::int32_t BoughtSummon = 1;

} // namespace

void DimensionGachaTabHeroUI::SetUIBtnEvent()
{
    // Until a request is answered, the screen shows what was before it, so nothing more is asked for or offered.
    const auto onPress = [this](Link<Button> button, RequestGuard::Action act) {
        // The test is made at each press, not once when the handler is added.
        button->OnPress().Where([this] { return !request.IsBusy(); }).Subscribe(this, std::move(act));
    };
    onPress(gachaSummonBtn, [this] { GachaSummon(); });
    onPress(gachaResetBtn, [this] { Buy(1); });
    for (const auto& button : {gachaCubeResetBtn, gachaCubeResetBtn1_10})
        onPress(button, [this] { BuyOrShortenWait(1); });
    for (const auto& button : {gachaCubeResetBtn10, gachaCubeResetBtn10_10})
        onPress(button, [this] { BuyOrShortenWait(10); });
    onPress(gachaTimeReduceBtn, [this] { ShortenWait(); });
    onPress(selectGachaSummon,
            [this] { BMPopupBox::ShowQuestion(BMString::GetString(DrawAgainText), this, [this] { SendSelectGacha(); }); });
    onPress(selectGachaReward, [this] { AskToTakeSelectGacha(); });
    // The button is optional, so gauges without one are passed over.
    for (const auto& gauge : relayUIs)
        if (gauge->heroSelectBtn)
            onPress(gauge->heroSelectBtn, [this, gauge] { gauge->AskForHeroes(request); });
    // Not behind the busy test, so a press here still skips an opening or closes the cube while a
    // request runs.
    gachaSummonBtnNpc->OnPress().Subscribe(this, [this] { state.Value() == ESTATE::REQUEST ? CloseGacha() : gachaNPC->Skip(); });
    ratioBtn->OnPress().Subscribe(this, [this] { ShowRatioNotice(); });
}

// Opens the selected cube if its wait is over, and else shows what it gave last.
void DimensionGachaTabHeroUI::GachaSummon()
{
    const std::int32_t gachaID = selectGacha.Value();
    const auto cube = BMUserInfo::GetDimensionGacha(gachaID);
    // Looks at the first card only. If there is one and it isn't sold out, the cube counts as
    // full, and this goes before the question whether it is ready.
    if (cube && !cube->vecSummon.empty() && !cube->vecSummon.front()->SoldOut)
        return TellAndClose(CubeStillFullText);
    if (BMUserInfo::IsCubeReady(gachaID))
        return OpenNewSession();
    // From here on the wait still runs, so only earlier cards could be shown. With fewer than
    // LargeCards of them the press does nothing.
    if (cube->GetGachaCount() < LargeCards)
        return;
    // A choice cube without a chosen hero asks for one first, even though it can't be opened yet.
    if (BMContents::IsChoiceCube(gachaID) &&
        BMUserInfo::CheckChoiceCubeSummon(gachaID) == BMError::Error_ChoiceCubeNotSelectSummonUnit)
        return DimensionGachaChoiceCubeUI::ShowHeroSelect(gachaID, -1);
    ShowCards();
}

void DimensionGachaTabHeroUI::OpenNewSession()
{
    const std::int32_t gachaID = selectGacha.Value();
    // Has to come before the test of GetGachaInfo, as a cube may be known by its select summon row
    // alone and would be turned away there.
    if (IsSelectSummon())
        return SendSelectGacha();
    if (IsBaseCubeSelected() && IsBaseCubeExhausted())
        return SendTimeOverGacha();
    if (!BMContents::GetGachaInfo(gachaID))
        return void(BMPopupBox::ShowToast(BMString::GetString(NotAvailableText)));

    // Cubes without a choice send -1 as the hero.
    std::int32_t heroID = -1;
    if (BMContents::IsChoiceCube(gachaID)) {
        const BMError error = BMUserInfo::CheckChoiceCubeSummon(gachaID);
        // A missing choice is no error for the player: the hero list opens instead. Any other
        // error is shown, and nothing is sent.
        if (error == BMError::Error_ChoiceCubeNotSelectSummonUnit)
            return DimensionGachaChoiceCubeUI::ShowHeroSelect(gachaID, -1);
        if (error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        heroID = BMUserInfo::GetChoiceCubeSummonUnitID(gachaID);
    }
    Join(gachaID, TimedSummon, heroID);
}

// The reply opens that cube.
void DimensionGachaTabHeroUI::Join(std::int32_t gachaID, std::int32_t summonKind, std::int32_t heroID)
{
    // The sending step captures the arguments by reference, so it is valid only while Join runs.
    // The reply comes later and must not use them.
    request.Send(
        this,
        [&] {
            summonedGacha = gachaID;
            GameServer::JoinDimensionGachaReq(gachaID, summonKind, heroID);
        },
        GameServer::OnJoinDimensionGachaAck(), [this](std::int32_t rareness) { OpenGacha(rareness); });
}

void DimensionGachaTabHeroUI::Buy(std::int32_t summonCount)
{
    // A purchase doesn't get round the daily limit: the exhausted base cube goes to the offer of a
    // whole wait, whatever the count.
    if (IsBaseCubeSelected() && IsBaseCubeExhausted())
        return SendTimeOverGacha();
    summonedGacha = selectGacha.Value();
    BMUserInfo::SendDimensionGachaInstantSummon(this, request, summonedGacha, /*ask=*/true, summonCount);
}

void DimensionGachaTabHeroUI::BuyOrShortenWait(std::int32_t summonCount)
{
    // For the base cube the count has no effect, as its wait is shortened instead.
    IsBaseCubeSelected() ? ShortenWait() : Buy(summonCount);
}

void DimensionGachaTabHeroUI::ShortenWait()
{
    const auto cube = BMUserInfo::GetDimensionGacha(baseGachaID);
    // Only the base cube's wait can be shortened. Without a record of it there is nothing to
    // offer.
    if (!cube || !IsBaseCubeSelected())
        return;
    if (IsBaseCubeExhausted())
        return SendTimeOverGacha();
    const auto offer = Ref<PBDimensionGachaTimeReduce>::Make();
    offer->gacha = cube;
    BMPopupBox::ShowPopupBox(offer);
}

// Beyond its daily limit the base cube opens for the price of a whole wait.
void DimensionGachaTabHeroUI::SendTimeOverGacha()
{
    // A base cube whose wait can't be reduced by even one minute can't be opened this way either.
    if (BMContents::GetGachaInfo(baseGachaID)->ReduceMinute < 1)
        return void(BMPopupBox::ShowToast(BMString::GetString(NotAvailableText)));
    const auto offer = Ref<PBPopupboxDimensionTimeOverGacha>::Make();
    offer->gachaID = baseGachaID;
    offer->subjectTimeOverConfirm.Subscribe(this, [this] {
        // The cube is closed before the new summon is asked for, so the reply starts from a closed
        // one. Nothing is sent until the player confirms.
        CloseGacha();
        Join(baseGachaID, BoughtSummon, /*heroID=*/-1);
    });
    BMPopupBox::ShowPopupBox(offer);
}

void DimensionGachaTabHeroUI::SendSelectGacha()
{
    const auto open = [this](std::int32_t rareness) { OpenPaidGacha(rareness); };
    // The player's answer comes later than the press, so the selected cube is tested again before
    // anything is sent.
    if (!IsSelectSummon())
        return;
    request.Send(
        this,
        [&] {
            summonedGacha = selectGacha.Value();
            GameServer::SelectGachaInstantSummonReq(summonedGacha);
        },
        GameServer::OnSelectGachaInstantSummonAck(), open, [this] { CloseGacha(); });
}

void DimensionGachaTabHeroUI::AskToTakeSelectGacha()
{
    const auto question = Ref<PBSelectSummonComplete>::Make();
    // The ID is fixed when the question is asked, so the answer takes the reward of that cube,
    // whatever is selected by then. The reply puts the screen back to SELECT.
    question->subjectYes.Subscribe(this, [this, gachaID = selectGacha.Value()] {
        request.Send(
            this, [&] { GameServer::SelectGachaRewardReq(gachaID); }, GameServer::OnSelectGachaRewardAck(),
            [this] { state.SetAndNotify(ESTATE::SELECT); });
    });
    BMPopupBox::ShowPopupBox(question);
}

void DimensionGachaTabHeroUI::ShowRatioNotice()
{
    const auto notice = Ref<PBDimensionGachaRatioNotice>::Make();
    // The notice knows two cases: the base cube, and any other.
    notice->eventGachaRatio = !IsBaseCubeSelected();
    BMPopupBox::ShowPopupBox(notice);
}
