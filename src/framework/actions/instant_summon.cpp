/*
 * Decides whether a cube summon can be made and how it is paid, then sends it. The checks run from
 * the gacha itself over its limit to the rules of choice cubes, and the first that fails ends the
 * attempt. After them a comparison of the player's resources chooses between the summon's own
 * cost, diamonds and the store. What is needed to send travels in a SummonRequest, which is copied
 * into the question's handler, so nothing is sent until the player agrees.
 */
#include "framework/actions/instant_summon.h"

#include "base/enums/bm_error.h"
#include "base/enums/rewards/check_gacha_summon_resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/summons.h"
#include "data/rules/resources.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/core/managed.h"
#include "engine/core/ref.h"
#include "framework/actions/doors.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "net/protocol/game/summons.h"
#include "net/session/request_guard.h"

namespace BMUserInfo {

namespace {

constexpr std::int32_t DailyLimitText = 28888;
constexpr std::int32_t PayOneText = 1090;
constexpr std::int32_t PayManyText = 33798;
constexpr std::int32_t DiamondsForOneText = 28761;
constexpr std::int32_t DiamondsForManyText = 33807;

// Holds the screen and its guard without owning them. Copies wait in popups, but their
// subscriptions belong to the screen, so the guard must live as long as the screen does.
struct SummonRequest {
    Owner* screen;
    RequestGuard& guard;
    std::int32_t gachaID;
    std::int32_t summonCount;
    std::int32_t chosenHero;

    void Send() const
    {
        // The guard may hold this back if an earlier summon is still unanswered, even when the
        // player has just said yes.
        guard.Send(screen, [this] { GameServer::DimensionGachaInstantSummonReq(gachaID, summonCount, chosenHero); });
    }
};

void AskToPay(SummonRequest request, const Ref<BRResourceInfo>& cost, std::string question)
{
    const auto box = Ref<PBCostYesNo>::Make();
    box->cost = cost;
    box->strDesc = std::move(question);
    // The handler has its own copy of the request, since the caller's is gone by the time the
    // player answers.
    box->subjectYes.Subscribe(request.screen, [request] { request.Send(); });
    BMPopupBox::ShowPopupBox(box);
}

void AskForOwnCost(SummonRequest request, const GachaListInfo& gacha)
{
    // The cost is for the whole count. With a count of 1 the text names the resource and its
    // amount; with 10 it gets only the name, and the amount is left to the box's cost.
    const auto cost = gacha.GetInstantSummonResource(request.summonCount);
    const auto name = BMResource::GetResourceName(cost);
    AskToPay(request, cost,
             request.summonCount == 1 ? BMString::GetString(PayOneText, name, cost->Value1)
                                      : BMString::GetString(PayManyText, name));
}

void AskForDiamonds(SummonRequest request, const GachaListInfo& gacha)
{
    // Names two resources: the summon's own, which falls short, and the one that would be paid in
    // its place.
    const auto lacking = BMResource::GetResourceName(gacha.GetInstantSummonResource(request.summonCount));
    const auto cost = gacha.GetInstantDiamondResource(request.summonCount);
    const auto name = BMResource::GetResourceName(cost);
    AskToPay(request, cost,
             request.summonCount == 1 ? BMString::GetString(DiamondsForOneText, lacking, cost->Value1, name)
                                      : BMString::GetString(DiamondsForManyText, lacking, name));
}

} // namespace

void GoToStore()
{
    // Static, because the way to the store waits for a reply: a local Doors would end with this
    // call and drop it. As all callers share it, a second press during that wait sends nothing.
    static Managed<Doors> doors;
    doors->ToStore();
}

void OfferShopForSummon(const Ref<BRResourceInfo>& cost)
{
    const auto box = Ref<PBYesNo>::Make();
    const auto price = fmt::format("{} × {}", BMResource::GetResourceName(cost), BromExtentions::ValueToString(cost->Value1));
    box->strDesc = BMString::GetString("shop.lacking"_text, price);
    box->icon = cost;
    // The program owns this, so the way to the store does not depend on the screen that asked for
    // the summon.
    box->subjectYes.Subscribe(&Owner::Program(), GoToStore);
    BMPopupBox::ShowPopupBox(box);
}

void SendDimensionGachaInstantSummon(Owner* screen, RequestGuard& guard, std::int32_t gachaID, bool ask, std::int32_t summonCount)
{
    const auto gacha = BMContents::GetGachaInfo(gachaID);
    if (!gacha)
        return;
    // Comes before the comparison of resources, so a player at the limit is told of that and not
    // sent to the store.
    if (GetIsOverGachaLimitCurSeasonInfo(gachaID)) {
        BMPopupBox::ShowMessage(BMString::GetString(DailyLimitText));
        return;
    }

    // -1 means that no hero is chosen; only a choice cube replaces it below.
    SummonRequest request{screen, guard, gachaID, summonCount, -1};
    if (BMContents::IsChoiceCube(gachaID)) {
        if (const auto error = CheckChoiceCubeSummon(gachaID); error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        // The whole count must fit: with 3 summons left a request for 10 is refused and not cut
        // down to 3, while one for 3 passes.
        if (TryGetChoiceCubeSummonCountInfo(gachaID)->remainCount < summonCount)
            return BMPopupBox::ShowClientError(BMError::Error_ChoiceCubeRemainSummonCountIsZero);
        request.chosenHero = GetChoiceCubeSummonUnitID(gachaID);
    }

    switch (CompareGachaResourceValue(*gacha, summonCount)) {
    // `ask` matters only here. When it is false the request goes out at once, without a popup.
    case CheckGachaSummonResourceType::InstantSummon: return ask ? AskForOwnCost(request, *gacha) : request.Send();
    case CheckGachaSummonResourceType::InstantDiamond: return AskForDiamonds(request, *gacha);
    // Offers the store for the summon's own resource, though diamonds fell short as well.
    case CheckGachaSummonResourceType::None: return OfferShopForSummon(gacha->GetInstantSummonResource(summonCount));
    }
}

} // namespace BMUserInfo
