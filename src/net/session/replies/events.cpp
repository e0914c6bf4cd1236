/*
 * Takes in what attendance, point events, coupons, the event box and video advertisements give.
 * Most handlers store the gains, show them and then publish on the stream of their action. The box
 * is kept in State().gachaEvent and its contents as separate records in BMUserInfo, so a handler
 * that changes both must store both before it publishes. The counts of watched videos go through
 * StoreVideoRewards.
 */
#include "data/player/offers/events.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/advertising.h"
#include "data/player/offers/gacha_event.h"
#include "data/rules/events/events.h"
#include "framework/actions/video_offer.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/events.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/events.h"
#include "net/protocol/game/events_replies.h"
#include "net/protocol/game/summons.h"
#include "net/protocol/game/summons_replies.h"
#include "net/session/advertising_reward_result.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t CouponAcceptedText = 9994;
constexpr std::int32_t BoxResetText = 31708;
constexpr std::int32_t DrawWentToMailText = 8740;
constexpr float DrawWentToMailSeconds = 3;

void ShowDraw(const Rewards& rewards, const Changes& changes)
{
    // Gains in the list get a popup. If the list is empty but the changes add post, a toast tells
    // that the draw went to the mail. With neither, nothing is shown.
    if (!rewards.empty()) {
        const auto draw = Ref<PBGetRewardGachaEvent>::Make();
        draw->resourceList = rewards;
        // The first reward alone decides the grade, so the list must not be empty here.
        draw->grade = BMResource::GetEventRandomGainRewardGrade(*rewards.front());
        ShowPopupBox(draw);
    } else if (!changes->vecAddPost.empty()) {
        BMPopupBox::ShowToast(BMString::GetString(DrawWentToMailText))->pushTime = DrawWentToMailSeconds;
    }
}

void StoreVideoRewards(const List<BRAdvertisingReward>& counts)
{
    // VideoOffer gets the counts while BMUserInfo still holds those from before this reply.
    VideoOffer::SpendGranted(counts);
    BMUserInfo::AddAdvertisingReward(counts);
}

void GainBoxTickets(const Ref<BRGachaEvent>& box, const Changes& changes, const SessionStream<std::int32_t>& stream)
{
    ShowRewards(Gain(changes));
    // The new box is stored before the publish, so subscribers read its tickets and not those of
    // the former one.
    State().gachaEvent = box;
    Publish(stream, 0);
}

} // namespace

// Attendance, point events and coupons

REPLY(AttendanceReward, Changes changes)
{
    GainTellAndShow(changes, OnAttendanceRewardAck);
}

REPLY(GetAttendanceEventReward, Changes changes)
{
    GainAndShow(changes);
    Publish(OnGetAttendanceEventRewardAck, 0);
}

REPLY(AttendanceEvent2Reward, Changes changes)
{
    GainAndShow(changes);
    Publish(OnAttendanceEvent2RewardAck, 0);
}

REPLY(GetActionEventReward, Ref<BRActionEvent> event, Changes changes)
{
    // The event's record is renewed first, because the next call is handed the stream whose
    // subscribers may read it.
    BMUserInfo::AddActionEvent(event);
    GainTellAndShow(changes, OnGetActionEventRewardAck);
}

CODE_ON(CouponReward, OnCouponRewardAck)
REPLY(CouponReward, Changes changes)
{
    Apply(changes);
    Toast(CouponAcceptedText);
}

// The event box

REPLY(GachaEventAction, Ref<BRGachaEvent> box, List<BRGachaEventReward> drawn, Changes changes)
{
    ShowDraw(Gain(changes), changes);
    State().gachaEvent = box;
    // What was drawn is added to the records already there, whereas a reset clears them first.
    BMUserInfo::AddGachaEventReward(drawn);
    Publish(OnGachaEventActionAck, 0);
}

REPLY(GachaEventAddPointTicketChange, Ref<BRGachaEvent> box, Changes changes)
{
    GainBoxTickets(box, changes, OnGachaEventAddPointTicketChangeAck);
}

REPLY(GachaEventFreeTicketRecv, Ref<BRGachaEvent> box, Changes changes)
{
    GainBoxTickets(box, changes, OnGachaEventFreeTicketRecvAck);
}

REPLY(GachaEventInit, Ref<BRGachaEvent> box, List<BRGachaEventReward> contents, Changes changes)
{
    Apply(changes);
    State().gachaEvent = box;
    // The records of the former box go first, so that none of them can remain among the new
    // contents.
    BMUserInfo::ClearGachaEventReward();
    BMUserInfo::AddGachaEventReward(contents);
    Toast(BoxResetText);
    Publish(OnGachaEventInitAck, 0);
}

// Advertisements. Their screens show the rewards themselves.

NO_POPUP_ON_REFUSAL(AdvertisingCheck)
CODE_ON(AdvertisingCheck, OnAdvertisingCheck)
REPLY(AdvertisingCheck, List<BRAdvertisingReward> counts)
{
    StoreVideoRewards(counts);
}

REPLY(AdvertisingReward, List<BRAdvertisingReward> counts, Changes changes, Rewards summoned)
{
    StoreVideoRewards(counts);
    const Rewards rewards = Gain(changes);
    // Some advertisements give a summon. It is then kept as an accessory summon, and TellWhoLeft
    // gets the summoned list in place of the gains. The published result carries the gains in both
    // cases.
    if (!summoned.empty())
        KeepAccessorySummon(summoned, changes);
    TellWhoLeft(summoned.empty() ? rewards : summoned);
    Publish(OnGetAdvertisingReward, Ref<AdvertisingRewardResult>::Of({.rewardList = rewards}));
}

REFUSAL(AdvertisingReward)
{
    ShowServerError(error);
    // A refusal is published on the same stream as a success, so a screen waiting for the result
    // gets the error and doesn't wait on.
    Publish(OnGetAdvertisingReward, Ref<AdvertisingRewardResult>::Of({.iError = error}));
}
