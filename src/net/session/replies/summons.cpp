/*
 * Applies the replies about summons: it stores gains, limits, relay points and choice cubes, then
 * tells the screens. For the dimension summons Present leaves the gains in
 * gachaRewardPopupDisplay, and the stream carries only the grade that SummonGrade finds among the
 * Products. The chosen summon uses the same display list for draws that are not yet gained, and
 * the reply that grants the reward empties it.
 */
#include "data/player/offers/summons.h"
#include "account/adjust.h"
#include "base/enums/adjust_event_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/summons/br_dimension_gacha.h"
#include "base/records/summons/br_dimension_gacha_summon.h"
#include "base/records/summons/br_gacha_choice_cube_info.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/choice_cube.h"
#include "data/rules/summons/summons.h"
#include "framework/popups/reward_popups.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/summons.h"
#include "net/protocol/game/summons_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t SummonWentToMailText = 5667;

// How grandly a summon is shown: as its rarest product.
std::int32_t SummonGrade(const Rewards& products)
{
    // Starting from 0 makes 0 the grade of an empty list. Products of rareness 2, 5 and 3 give 5.
    std::int32_t grade = 0;
    for (const auto& product : products)
        grade = std::max(grade, BMResource::GetSummonRareness(*product));
    return grade;
}

// What all slots of the new and the changed summons hold.
Rewards Products(const Changes& changes)
{
    Rewards products;
    // New summons come before changed ones, and the slots keep their order. Nothing is merged, so
    // two slots with the same product yield two entries.
    for (const auto* summons : {&changes->vecAddDimensionGacha, &changes->vecChangeDimensionGacha})
        for (const auto& summon : *summons)
            for (const auto& slot : summon->vecSummon)
                products.push_back(slot->ProductInfo);
    return products;
}

// Leaves the gains for the screen to present. Elsewhere the products tell more, as the gains count a new hero's portrait too.
void Present(const Changes& changes)
{
    const Rewards gains = Gain(changes);
    // Without gains nobody is told, but the display list below is still overwritten, so that the
    // gains of an earlier summon don't show up again.
    if (!gains.empty())
        TellWhoLeft(Products(changes));
    BRLocalData::Instance().gachaRewardPopupDisplay = gains;
}

void StoreRelayPoints(const Ref<BRPairInt2>& points, const Ref<BRIntIntInt>& gauge)
{
    BMUserInfo::AddGachaRelayPoint(points);
    BMUserInfo::AddGachaRelayPointGauge(gauge);
}

} // namespace

// The dimension summon. Its screen presents the gains itself.

REPLY(JoinDimensionGacha, Changes changes, Ref<BRGachaDaySummonsCount> count, Ref<BRPairInt2> points, Ref<BRIntIntInt> gauge,
      Ref<BRGachaChoiceCubeInfo> cube)
{
    BMUserInfo::AddGachaLimitInfo(count);
    Present(changes);
    StoreRelayPoints(points, gauge);
    BMUserInfo::AddGachaChoiceCubeInfo(cube);
    // Published last, since a listener may read the limits, gains, points and cube at once. The
    // grade comes from the products in the slots, not from the gains.
    Publish(OnJoinDimensionGachaAck, SummonGrade(Products(changes)));
}

REPLY(DimensionGachaInstantSummon, Changes changes, Ref<BRPairInt2> points, Ref<BRIntIntInt> gauge,
      Ref<BRGachaDaySummonsCount> count, Ref<BRGachaSummonFreeEvent> freeEvent, Ref<BRGachaChoiceCubeInfo> cube)
{
    State().gachaSummonFreeEvent = freeEvent;
    StoreRelayPoints(points, gauge);
    BMUserInfo::AddGachaChoiceCubeInfo(cube);
    BMUserInfo::AddGachaLimitInfo(count);
    Present(changes);
    Publish(OnDimensionGachaInstantSummonAck, SummonGrade(Products(changes)));
}

REPLY(BuyDimensionGacha, Changes changes)
{
    const Rewards rewards = Gain(changes);
    Publish(OnBuyDimensionGachaAck, rewards);
    ShowRewards(rewards);
    // Added mail is the sign that something went to the mailbox, so the toast can follow the
    // reward popup or come without any rewards.
    if (!changes->vecAddPost.empty())
        Toast(SummonWentToMailText);
}

REPLY(DimensionGachaReduceMinute, Changes changes)
{
    // Gain runs while the argument is evaluated, so the changes are applied before a listener
    // hears of them.
    Publish(OnDimensionGachaReduceMinuteAck, Gain(changes));
}

REPLY(SelectGachaChoiceCubeSummonHero, Ref<BRGachaChoiceCubeInfo> cube)
{
    BMUserInfo::AddGachaChoiceCubeInfo(cube);
    Publish(OnSelectGachaChoiceCubeSummonHeroAck, cube->gachaID);
}

// Relay points

REPLY(GachaRelayPointTypeSelectList, std::vector<std::int32_t> heroIDs)
{
    Publish(OnGachaRelayPointTypeSelectListAck, heroIDs);
}

// The body publishes nothing itself. The code goes out after it, when the points are stored, and
// also after a refusal, when the body hasn't run.
CODE_ON(GachaRelayPointTypeChoiceUnit, OnGachaRelayPointTypeChoiceUnitAck)
REPLY(GachaRelayPointTypeChoiceUnit, Changes changes, Ref<BRPairInt2> points, Ref<BRIntIntInt> gauge)
{
    ShowRewards(Gain(changes));
    StoreRelayPoints(points, gauge);
}

// The chosen summon: draws are only shown, until the player takes one.

REPLY(SelectGachaInstantSummon, Rewards drawn)
{
    // No Changes come with this reply and Gain isn't called: the draws go only to the display
    // list, and the grade is taken from them directly.
    BMUserInfo::SortSummonProducts(drawn);
    BRLocalData::Instance().gachaRewardPopupDisplay = drawn;
    Publish(OnSelectGachaInstantSummonAck, SummonGrade(drawn));
}

REFUSAL(SelectGachaInstantSummon)
{
    // Stands in for the usual server-error popup, and passes on the same stream that carries the
    // grade after a success.
    ShowErrorAndTell(error, OnSelectGachaInstantSummonAck);
}

CODE_ON(SelectGachaReward, OnSelectGachaRewardAck)
REPLY(SelectGachaReward, Changes changes, List<BRSelectGacha> taken)
{
    State().selectGachaList = taken;
    // The draws that were on show are dropped before the popup opens with what was really gained.
    // The code follows on OnSelectGachaRewardAck after the whole body.
    BRLocalData::Instance().gachaRewardPopupDisplay.clear();
    BMPopupBox::ShowPopupboxSelectGachaReward(Gain(changes));
    BMAdjust::TrackEvent(AdjustEventType::AdjustEvent9);
}
