/*
 * Fills a chest with gold, materials, experience and boxes for the time since it was last emptied,
 * at the yield of the furthest stage reached. BookIdleTime brings the stocks up to date and must
 * run before they are shown or collected, or before the stage changes. Bought hours are granted
 * directly and leave the chest and its dates alone.
 */
#include "sample/server/game/idle_rewards.h"

// What piles up while the player is away, and the hours of it that he may buy.
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_buff.h"
#include "base/records/shops/br_sub_scription_sale_info.h"
#include "content/tables/table_store.h"
#include "data/player/server_time.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/idle_rewards.h"
#include "data/rules/shops/shops.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/idle_rewards.h"

namespace Server {

namespace {

using enum ResourceType;

constexpr std::int32_t FirstStage = 1;
// Whole-number division: steps of 10 seconds would give 6. The length of a step should divide 60
// evenly, or part of each minute is lost.
constexpr std::int32_t StepsPerMinute = 60 / BMContents::IdleStepSeconds;
constexpr std::int64_t SecondsPerBox = 2 * 60 * 60;
constexpr double VeteranHoursAway = 4.5;

// Each reward, and the resource in which it waits to be collected.
constexpr std::pair<ResourceType, ResourceType> Stocks[] = {
    {Gold, TimeRewardGold},
    {LvUpMet, TimeRewardLvUpMet},
    {CharEXP, TimeRewardCharEXP},
};

// A row of the table "idle_boxes".
struct IdleBoxContent {
    Ref<BRResourceInfo> reward;
    std::int32_t frequency = 0;
    FIELDS(reward, frequency)
};

BRDungeonAutoPlayInfo& Idle()
{
    return *State().UserDungoenAutoPlayInfo;
}

std::int64_t YieldOfStep(ResourceType type)
{
    // A stage below the first is read as the first, so the chest has a yield even then. Several
    // rows of the same resource add up.
    const auto rows = BMContents::GetDungeonRewardTimeInfo(std::max(Idle().DungeonID, FirstStage));
    return SumOf(BMResource::AllWith(rows, &BRDungeonRewardTimeData::resource_type1, ToInt(type)),
                 &BRDungeonRewardTimeData::val_1);
}

// What the last collection has left of the time for the next box.
struct UnfinishedIdleBox {
    std::int64_t seconds = 0;
    FIELDS(seconds)
};

std::int64_t SecondsForBoxes()
{
    // Time stops counting when the chest is full. The result can't fall below the seconds carried
    // over, even if the last collection lies later than the end.
    const DateTime until = std::min(Now(), BMContents::GetIdleRewardEnd(Idle()));
    return std::max<std::int64_t>((until - Idle().LastRewardDate).TotalSeconds(), 0) + Own<UnfinishedIdleBox>()->seconds;
}

// What raises the yield counts until it runs out, also if that was while the player was away.
void BookIdleTime()
{
    NotAhead(Idle().LastRewardDate);
    NotAhead(Idle().LastUpdateDate);
    const DateTime until = std::min(Now(), BMContents::GetIdleRewardEnd(Idle()));
    // Cuts the time away wherever a bonus runs out. Away from 0:00 to 10:00 with a buff until
    // 4:00, the ends are 4:00 and 10:00, and only the first stretch gets the buff. The set keeps
    // them in rising order, which taking steps up to each end relies on, and ends after the last
    // one fall together with it.
    std::set<DateTime> ends{until};
    for (const auto& buff : State().GuildInfo->vecBuff)
        ends.insert(std::min(buff->DurationTime, until));
    for (const auto& [type, pact] : State().dicSubscriptionSaleInfo)
        ends.insert(std::min(pact->tmBuyDate.AddDays(BMResource::MaxMonthlyDealDay()), until));

    for (const DateTime end : ends) {
        const std::int64_t steps = BMContents::TakeIdleSteps(Idle(), end);
        // One second before the end, a bonus that runs out right there still counts for its
        // stretch.
        BMUserInfo::SetCurrentTime(end.AddSeconds(-1)); // by which the bonus is judged
        for (const auto& [type, stock] : Stocks)
            Holding(stock)->Value1 += BMContents::GetIdleBonus(type).Raised(YieldOfStep(type) * steps);
    }
    // The clock must be put back, or whatever follows in this call would be judged by the past.
    BMUserInfo::SetCurrentTime(Now());
    // Set anew from the whole time since the last collection, while the stocks above are added to.
    // Booking twice therefore doesn't count a box twice.
    Holding(TimeRewardRandomBox)->Value1 = SecondsForBoxes() / SecondsPerBox;
}

void OpenBoxes(std::int64_t count)
{
    for (std::int64_t box = 0; box < count; ++box)
        Grant(*Draw(ServerTable<IdleBoxContent>("idle_boxes"), &IdleBoxContent::frequency)->reward);
}

Ref<BRDungeonAutoPlayFastReward> TodaysFastRewards()
{
    const auto taken = Own<BRDungeonAutoPlayFastReward>();
    // The first use on a new day stores that day and starts the count again from 0.
    if (std::exchange(taken->Season, Season()) != Season())
        taken->FastRewardRecvCount = 0;
    return taken;
}

} // namespace

void IdleAtLeastIn(std::int32_t dungeonID)
{
    // Booked first, so the time already passed is paid at the old stage's yield. The stage itself
    // can only go up.
    BookIdleTime();
    Idle().DungeonID = std::max(Idle().DungeonID, dungeonID);
}

HANDLER(DungeonSceneJoin)
{
    BookIdleTime();
    const auto fastRewards = TodaysFastRewards();
    Reply(State().UserDungoenAutoPlayInfo, Changes(), fastRewards);
}

HANDLER(GetDungeonAutoPlayReward)
{
    BookIdleTime();
    for (const auto& [type, stock] : Stocks)
        Grant(type, -1, std::exchange(Holding(stock)->Value1, 0));
    OpenBoxes(std::exchange(Holding(TimeRewardRandomBox)->Value1, 0));
    // Must come before the dates are set, as it measures from the last collection. After 16200
    // seconds two boxes of 7200 are opened, and 1800 seconds are left towards the next.
    Own<UnfinishedIdleBox>()->seconds = SecondsForBoxes() % SecondsPerBox;
    Idle().LastRewardDate = Idle().LastUpdateDate = Now();
    Reply(State().UserDungoenAutoPlayInfo, Changes());
}

HANDLER(GetDungeonAutoPlayFastReward)
{
    const auto taken = TodaysFastRewards();
    // The count is raised first and then picks the offer, so the day's second purchase has the
    // terms of number 2. Once there is no offer for the number, the call is refused before
    // anything is paid.
    const auto offer = Require(BMContents::GetFastRewardTime(++taken->FastRewardRecvCount));
    Pay(*offer->GetCost());
    for (const auto& [type, stock] : Stocks)
        Grant(type, -1, BMContents::GetFastRewardBonus(type).Raised(YieldOfStep(type), offer->rewardMinute, StepsPerMinute));
    taken->LastRecvTime = Now();
    Reply(taken, Changes());
}

// The chest fills from the first day on.
WHEN(Created)
{
    Idle().DungeonID = std::max(Idle().DungeonID, FirstStage);
}

WHEN(MadeVeteran)
{
    // If the chest isn't full earlier, 4.5 hours are worth two boxes and a quarter of a third.
    Idle().LastRewardDate = Idle().LastUpdateDate = Now().AddHours(-VeteranHoursAway);
}

} // namespace Server
