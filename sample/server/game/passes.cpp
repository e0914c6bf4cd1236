// Both hero passes. Their one season is played anew in each cycle of the events.
// Its shares run after those of the ordinary missions, which so stay at the top of the player's list.
#include "content/rows/pass_rows.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/hero_pass_events.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/core/numbers.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/missions.h"
#include "server/calls/game/hero_pass.h"
#include "server/notices.h"

namespace Server {

namespace {

using enum HeroPass2RewardType;
using Rewards = std::vector<Ref<BRResourceInfo>>;

constexpr std::int32_t PassEvent = 5018;
constexpr std::int32_t NoLevel = -1;

// By account and pass type.
struct PassRun {
    DateTime start;
    FIELDS(start)
};

Ref<BRHeroPassEvent> RunningPass(std::int32_t passType)
{
    const auto pass = Require(BMUserInfo::GetHeroPass2Info(passType));
    Require(BMEvent::CheckHeroPassEvent(pass->Season, passType).has_value());
    return pass;
}

// Marks the next level of a line as claimed, if it is due, and answers what it gives.
std::optional<Rewards> TakeNext(BRHeroPassEvent& pass, HeroPass2RewardType line)
{
    std::int32_t& claimed = line == Normal ? pass.RecvNormalReward : pass.RecvSpecialReward;
    const auto levels = BMResource::GetHeroPass2MissionInfoList(pass.Season, pass.passType);
    const auto level = FindFirst(levels, [&](const HeroPassMissionList& row) { return row.index == claimed + 1; });
    if (!level || BMUserInfo::GetHeroPass2RewardRecevingState(pass.passType, level->index, line) !=
                      HeroPass2RewardRecevingState::CanReceiveNow)
        return std::nullopt;

    ++claimed;
    if (pass.passType == FirstHeroPass)
        return line == Normal ? level->clearRewardNormal : level->clearRewardSpecial;
    return line == Normal ? Rewards{BMResource::GetHeroPass2NormalReward(level->RewardGroup1)}
                          : BMResource::GetHeroPass2SpeicialRewards(level->RewardGroup2);
}

void SendUnclaimedLevels(BRHeroPassEvent& pass)
{
    Rewards unclaimed;
    for (const auto line : {Normal, Speicial})
        while (const auto rewards = TakeNext(pass, line))
            std::ranges::copy(*rewards, std::back_inserter(unclaimed));
    SendLateRewards(unclaimed);
}

// Their points count towards the levels that come by mail. Daily ones have ended with their day.
void ClaimFinishedMissions(const BRHeroPassEvent& pass)
{
    for (const auto& place : BMResource::GetHeroPass2PointMissionList(pass.Season, pass.passType))
        if (place->missionType != ToInt(MissionType::HeroPassEvent_Daily) && BMMission::CheckClearMission(place->missionID))
            PayMission(place->missionID);
}

// No change set carries a pass, so a player who is signed in gets it as the reply to a claim of nothing.
void Restart(std::int32_t passType, std::int32_t season)
{
    if (const auto former = BMUserInfo::GetHeroPass2Info(passType)) {
        ClaimFinishedMissions(*former);
        SendUnclaimedLevels(*former);
    }
    const auto pass = Ref<BRHeroPassEvent>::Of({passType, season, 0, 0});
    BMUserInfo::AddHeroPassInfo(pass);
    Holding(ResourceType::HeroPassEventPoint, passType)->Value1 = 0;
    // A ticket that was paid for twice opens this season too.
    const auto ticketUID = static_cast<std::int32_t>(BMEvent::GetHeroPass2PremiumTicketGoodsUID(passType));
    if (const auto ticket = BMUserInfo::GetShopGoodsInfo(ticketUID); ticket && ticket->BuyCount > 1)
        --ticket->BuyCount;
    else
        State().ShopInfo.Remove(ticketUID);
    for (const auto& place : BMResource::GetHeroPass2PointMissionList(season, passType))
        State().MissionInfo.Remove(place->missionID);
    GameCalls::HeroPassEventPointRewardReq::ReplyTo(Tell(AccountID()), pass, Ref<BRCheckServerInfo>::Make());
}

// A weekly mission comes in the week of its group, and stays to the end.
void HandOutMissions(std::int32_t passType, std::int32_t season, DateTime start)
{
    const std::int32_t week = (Now() - start).Days() / 7 + 1;
    for (const auto& place : BMResource::GetHeroPass2PointMissionList(season, passType)) {
        const bool isDaily = place->missionType == ToInt(MissionType::HeroPassEvent_Daily);
        if (isDaily || place->missionGroup <= week)
            BeginMission(*BMMission::GetMissionInfo(place->missionID), isDaily ? Season() : season);
    }
}

void KeepPassesRunning()
{
    for (const auto& event : BMEvent::TryGetEventTime(PassEvent)) {
        const std::int32_t season = ParseInt(event->Arg1).value();
        const std::int32_t passType = ParseInt(event->Arg2).value();
        const auto run = Shared<PassRun>(fmt::format("{}/{}", AccountID(), passType));
        if (std::exchange(run->start, event->tmStart) != event->tmStart)
            Restart(passType, season);
        HandOutMissions(passType, season, event->tmStart);
    }
}

bool ClaimNext(BRHeroPassEvent& pass, HeroPass2RewardType line)
{
    const auto rewards = TakeNext(pass, line);
    Grant(rewards.value_or(Rewards()));
    return rewards.has_value();
}

// As if the player had done so much of it.
void Further(std::int32_t missionID, std::int32_t steps)
{
    BMUserInfo::GetMission(missionID)->StartCollectionValue -= steps;
}

} // namespace

HANDLER(HeroPassEventPointReward, std::int32_t passType, std::int32_t normalIndex, std::int32_t specialIndex)
{
    const auto pass = RunningPass(passType);
    if (normalIndex != NoLevel) {
        Require(ClaimNext(*pass, Normal) && pass->RecvNormalReward == normalIndex);
    } else if (specialIndex != NoLevel) {
        Require(ClaimNext(*pass, Speicial) && pass->RecvSpecialReward == specialIndex);
    } else {
        Require(BMUserInfo::HasHeroPass2WillReceiveReward(passType), BMError::Error_NotGetAblePassReward);
        while (ClaimNext(*pass, Normal) || ClaimNext(*pass, Speicial)) {
        }
    }
    Reply(pass, Changes());
}

HANDLER(HeroPassEventCompleteMissionUseTicket, std::int32_t passType, std::int32_t missionID)
{
    const auto pass = RunningPass(passType);
    const std::int32_t costGroup = BMMission::GetMissionInfo(missionID)->itemClearGroupID;
    const auto places = BMResource::GetHeroPass2PointMissionList(pass->Season, passType);
    Require(AnyOf(places, [=](const PassPointMission& place) { return place.missionID == missionID; }));
    Require(!OwnMission(missionID)->IsReceived && costGroup != -1);
    Pay(*BMResource::GetMissionClearCost(costGroup));
    PayMission(missionID);
    Reply(pass, Changes());
}

WHEN(TimePasses)
{
    KeepPassesRunning();
}

// He has levels and missions to claim in each pass, and no premium ticket.
WHEN(MadeVeteran)
{
    KeepPassesRunning();
    for (const auto& [passType, points, claimed] : {std::tuple(FirstHeroPass, 800, 2), {1, 680, 1}, {2, 120, 0}}) {
        Grant(ResourceType::HeroPassEventPoint, passType, points);
        BMUserInfo::GetHeroPass2Info(passType)->RecvNormalReward = claimed;
    }
    for (const auto& [missionID, steps] :
         {std::pair(8001, 3), {8003, 1}, {8011, 20}, {8012, 2}, {8021, 12}, {8024, 12}, {8022, 12}})
        Further(missionID, steps);
    BMUserInfo::GetMission(8021)->IsReceived = true;
}

} // namespace Server
