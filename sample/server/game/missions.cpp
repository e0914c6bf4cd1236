#include "sample/server/game/missions.h"

#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/mission_clear_type.h"
#include "base/enums/rewards/mission_type.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/missions.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/missions.h"

namespace Server {

namespace {

using enum MissionType;

constexpr std::int32_t VeteranWinPoints = 7; // enough for an arena's first mission

// The lists that every account holds. One with a season begins anew with it; the others count from the account's first day.
constexpr std::pair<MissionType, std::optional<SeasonType>> Lists[] = {
    {DailyMission, SeasonType::Daily},
    {WeeklyMission, SeasonType::Weekly},
    {ScenarioSeason_0, {}},
    {ScenarioSeason_1, {}},
    {Achievements, {}},
    {ArenaDaily, SeasonType::Daily},
    {TagArenaDaily, SeasonType::Daily},
    {WorldArenaWeekly, SeasonType::Weekly},
};

void Give(const MissionInfo& mission, std::int32_t season, std::int64_t start)
{
    BMUserInfo::AddMission(Ref<BRMissionInfo>::Of({season, mission.missionID, ToInt(mission.missionType), start, false, Now()}));
}

void HandOut(const MissionInfo& mission, std::optional<SeasonType> renewal)
{
    const bool isHeld = bool(BMUserInfo::GetMission(mission.missionID));
    if (renewal && (isHeld || mission.CheckOpen()))
        BeginMission(mission, Season(*renewal));
    else if (!renewal && !isHeld)
        Give(mission, -1, 0);
}

void HandOutMissions()
{
    for (const auto& [type, renewal] : Lists)
        for (const auto& mission : BMMission::GetMissionList(type))
            HandOut(*mission, renewal);
}

} // namespace

void BeginMission(const MissionInfo& mission, std::int32_t season)
{
    const auto held = BMUserInfo::GetMission(mission.missionID);
    if (held && held->Season == season)
        return;
    // Today's visit has been counted already, and belongs to what begins today.
    const bool hasVisit =
        mission.ClearType == MissionClearType::AttendanceCount && State().Attendance->tmLastAttendanceTime.Date() == Now().Date();
    Give(mission, season, mission.CheckMissionProgress(0).cur - (hasVisit ? 1 : 0));
}

std::vector<Ref<BRResourceInfo>> TakeRewardsOf(std::int32_t missionID)
{
    BMUserInfo::GetMission(missionID)->IsReceived = true;
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& reward : BMMission::GetMissionInfo(missionID)->clearReward)
        rewards.push_back(reward.Clone());
    return rewards;
}

void PayMission(std::int32_t missionID)
{
    Grant(TakeRewardsOf(missionID));
}

void EndOtherSeasons(MissionType type, std::int32_t season)
{
    EndMissions(
        Filtered(BMUserInfo::GetMission(type), [season](const BRMissionInfo& mission) { return mission.Season != season; }));
}

void EndMissions(const std::vector<Ref<BRMissionInfo>>& ended)
{
    const auto isDue = [](const BRMissionInfo& mission) {
        return BMMission::CheckClearRelayMission(BMUserInfo::GetMission(mission.ID));
    };
    std::vector<Ref<BRResourceInfo>> rewards;
    while (const auto mission = FindFirst(ended, isDue)) // a claim may open the next one
        std::ranges::copy(TakeRewardsOf(mission->ID), std::back_inserter(rewards));
    SendLateRewards(rewards);
    for (const auto& mission : ended)
        State().MissionInfo.Remove(mission->ID);
}

HANDLER(GetMissionReward, std::vector<std::int32_t> missionIDs, bool isShown)
{
    Require(!missionIDs.empty());
    for (const std::int32_t missionID : missionIDs) {
        Require(BMMission::CheckClearRelayMission(BMUserInfo::GetMission(missionID)));
        PayMission(missionID);
    }
    Reply(Changes(), isShown);
}

// The hub lists missions in the order in which they come, and the plain daily and weekly ones have the lowest ids.
WHEN(TimePasses)
{
    HandOutMissions();
    auto missions = std::exchange(State().MissionInfo, {}).Values();
    SortBy(missions, [](const auto& mission) { return mission->ID; });
    for (const auto& mission : missions)
        BMUserInfo::AddMission(mission);
}

// Of his first day's missions one is done and one claimed. He has taken the story rush's gifts of the first chapter.
WHEN(MadeVeteran)
{
    HandOutMissions();
    Count(CollectionType::ArenaAttackWinPoint, -1, VeteranWinPoints);
    Count(CollectionType::TagArenaAttackWinPoint, -1, VeteranWinPoints);
    const auto daily = BMUserInfo::GetMission(DailyMission);
    daily.at(0)->StartCollectionValue -= BMMission::GetMissionInfo(daily.at(0)->ID)->ClearVal_1;
    daily.at(2)->StartCollectionValue -= BMMission::GetMissionInfo(daily.at(2)->ID)->ClearVal_1;
    daily.at(2)->IsReceived = true;
    for (const auto& mission : BMMission::GetStoryRushMission(0))
        BMUserInfo::GetMission(mission->missionID)->IsReceived = BMContents::GetDungeonFlow(mission->GetClearValue()) == 1;
}

} // namespace Server
