/*
 * Keeps the event box's record and its rewards, stored by Index, and works out when the next free
 * ticket is due.
 */
#include "data/player/offers/gacha_event.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/summons/br_gacha_event.h"
#include "base/records/summons/br_gacha_event_reward.h"
#include "content/rows/event_rows.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/events/events.h"

namespace BMUserInfo {

void ChangeGachaEventInfo(const std::vector<Ref<BRGachaEvent>>& events)
{
    // An empty list leaves the stored record as it is; it also has no last element to take.
    if (!events.empty())
        State().gachaEvent = events.back();
}

void AddGachaEventReward(const Ref<BRGachaEventReward>& reward)
{
    State().vecGachaEventReward.Set(reward->Index, reward);
}

void AddGachaEventReward(const std::vector<Ref<BRGachaEventReward>>& rewards)
{
    for (const auto& reward : rewards)
        AddGachaEventReward(reward);
}

void ClearGachaEventReward()
{
    State().vecGachaEventReward.clear();
}

std::vector<Ref<BRGachaEventReward>> GetGachaEventReward()
{
    return State().vecGachaEventReward.Values();
}

Ref<BRGachaEventReward> GetGachaEventRewardInfo(std::int32_t index)
{
    return State().vecGachaEventReward.Get(index);
}

bool GetGachaEventRewardInfo(const BRResourceInfo& reward)
{
    return AnyOf(GetGachaEventReward(), [&](const BRGachaEventReward& entry) {
        // An entry without a reward never matches. The amount is compared as well, so an entry of
        // 5 does not answer for 10 of the same key.
        return entry.Reward && entry.Reward->CompareKey(reward) && entry.Reward->Value1 == reward.Value1;
    });
}

bool CheckGachaEventFreeEnableTime(DateTime& openEnableTime)
{
    // With a ticketCoolTime of 30, a ticket received at 12:00 gives 12:30. The time is written
    // even when the result is false.
    openEnableTime = State().gachaEvent->LastGachaFreeRecvTime.AddMinutes(BMResource::eventRandomGainInfo().ticketCoolTime);
    return IsTimeReached(openEnableTime);
}

} // namespace BMUserInfo
