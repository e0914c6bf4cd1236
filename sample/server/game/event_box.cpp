// The event box. A board stays until the player resets it; the resets begin anew with each run of the event.
#include "content/rows/event_rows.h"
#include "content/tables/table_store.h"
#include "data/player/offers/gacha_event.h"
#include "data/rules/events/events.h"
#include "data/rules/events/summon_events.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/summons.h"

namespace Server {

namespace {

const EventRandomGainInfo& Rules()
{
    return BMResource::eventRandomGainInfo();
}

void RenewAllowances()
{
    // Outside the event there is no season to compare with, so the counters stay as they are.
    const auto end = BMEvent::CheckGacha5017Event();
    if (!end)
        return;
    BRGachaEvent& box = *State().gachaEvent;
    // The season is taken from the day on which the event ends. It therefore stays the same
    // through one run and changes with the next.
    const std::int32_t season = SeasonAt(SeasonType::Daily, *end)->iSeasonValue;
    if (std::exchange(box.Season, season) != season)
        box.GachaInitCount = 0;
    // The free tickets are counted by calendar day, not by 24 hours since the last one.
    if (box.LastGachaFreeRecvTime.Date() != Now().Date())
        box.GachaFreeRecvCount = 0;
}

Ref<BRGachaEvent> RunningBox()
{
    Require(BMEvent::CheckGacha5017Event().has_value());
    RenewAllowances();
    return State().gachaEvent;
}

// Each row lies on the board once.
Rows<EventRandomGainReward> StillHidden()
{
    auto hidden = BMResource::tables->eventRandomGainReward.Values();
    for (const auto& slot : BMUserInfo::GetGachaEventReward()) {
        // A row is recognised by the kind of its reward and by the amount, as the slot doesn't
        // keep the row's own key.
        const auto drawn = std::ranges::find_if(hidden, [&](const auto& row) {
            return row->GetReward()->CompareKey(*slot->Reward) && row->resourceValue == slot->Reward->Value1;
        });
        // Only one row goes for each open slot. If two rows give the same reward and one has been
        // found, the other is still hidden.
        if (drawn != hidden.end())
            hidden.erase(drawn);
    }
    return hidden;
}

Ref<BRGachaEventReward> Uncover(std::int32_t index, const EventRandomGainReward& row)
{
    const auto slot = Ref<BRGachaEventReward>::Of({index, row.GetReward()});
    BMUserInfo::AddGachaEventReward(slot);
    // The points belong to the row, so uncovering a slot fills the gauge whatever the reward is.
    State().gachaEvent->GachaAddPoint += row.getPoint;
    return slot;
}

} // namespace

HANDLER(GachaEventAction, std::int32_t index)
{
    const auto box = RunningBox();
    // The index runs from 0 to one below the number of slots, and a slot can be opened once until
    // the board is reset.
    Require(index >= 0 && index < BMResource::GetEventRandomGainScriptRewardCount() &&
            !BMUserInfo::GetGachaEventRewardInfo(index));
    Pay(ResourceType::GachaEventTicket, -1, 1);
    // The weights count among the remaining rows only. With frequencies 1 and 3 the first has one
    // chance in four; once the second is gone, it is certain.
    const auto slot = Uncover(index, *Draw(StillHidden(), &EventRandomGainReward::frequency));
    Grant(*slot->Reward);
    Reply(box, {slot}, Changes());
}

HANDLER(GachaEventAddPointTicketChange)
{
    const auto box = RunningBox();
    Require(box->GachaAddPoint >= Rules().ticketPointMax);
    // The surplus is kept: with 130 points and a price of 100, 30 remain towards the next ticket.
    box->GachaAddPoint -= Rules().ticketPointMax;
    Grant(ResourceType::GachaEventTicket, -1, 1);
    Reply(box, Changes());
}

HANDLER(GachaEventFreeTicketRecv)
{
    const auto box = RunningBox();
    DateTime due;
    // Both must hold: the day's number isn't used up, and the waiting time since the last ticket
    // is over.
    Require(box->GachaFreeRecvCount < Rules().dailyTicketCount && BMUserInfo::CheckGachaEventFreeEnableTime(due));
    ++box->GachaFreeRecvCount;
    box->LastGachaFreeRecvTime = Now();
    Grant(ResourceType::GachaEventTicket, -1, 1);
    Reply(box, Changes());
}

HANDLER(GachaEventInit)
{
    const auto box = RunningBox();
    // An untouched board can't be reset, which spares the player a wasted payment.
    Require(box->GachaInitCount < Rules().resetCount && !BMUserInfo::GetGachaEventReward().empty());
    Pay(*Rules().GetCost());
    ++box->GachaInitCount;
    box->LastGachaInitTime = Now();
    // With the slots gone, StillHidden offers every row again. The points on the gauge are not
    // touched.
    BMUserInfo::ClearGachaEventReward();
    Reply(box, {}, Changes());
}

WHEN(TimePasses)
{
    RenewAllowances();
}

// He has opened enough to fill the gauge, and found a reward of each grade.
WHEN(MadeVeteran)
{
    // Each pair is a slot on the board and the key of the row found there.
    for (const auto& [index, row] : {std::pair(2, 4), {7, 6}, {13, 2}, {16, 7}, {21, 5}, {25, 1}, {28, 8}, {34, 3}, {39, 20}})
        Uncover(index, *BMResource::tables->eventRandomGainReward.Get(row));
}

} // namespace Server
