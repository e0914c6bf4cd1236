/*
 * Answers what the player can claim, has claimed and how far along he is, by joining two sources:
 * the rules in Tables(), which the loader fills, and the player's records in BMUserInfo. A record
 * supplies the claimed flag and the counter value at its start; the rule supplies the goal. Most
 * questions about claiming come down to CheckClearMission, while the daily and weekly ones are
 * counted over the records.
 */
#include "data/rules/missions/missions.h"

#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/mission_clear_type.h"
#include "base/enums/rewards/mission_open_type.h"
#include "base/enums/rewards/mission_type.h"
#include "base/records/events/br_mission_info.h"
#include "base/type3_int64.h"
#include "content/tables/row_search.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/server_time.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/mission_tables.h"
#include "engine/core/enum.h"
#include "engine/core/numbers.h"

namespace BMMission {

namespace {

// The daily list shows no alarm for this mission.
constexpr std::int32_t SilentDailyMission = 10;

// How many of the player's records of one list are claimed, and how many there are.
struct Tally {
    std::int32_t received = 0;
    std::int32_t all = 0;

    // Also true without records, since 0 equals 0; Share agrees by giving 1 in that case, which
    // also avoids dividing by zero. With 3 of 4 claimed, this is false and Share is 0.75.
    bool IsComplete() const { return received == all; }
    float Share() const { return all == 0 ? 1 : static_cast<float>(received) / static_cast<float>(all); }
};

// Walks the player's records, not the rules, so a mission that he has no record of counts in
// neither number. The list is chosen by the record's own Type, but the clear type has to come from
// the rule.
Tally TallyWithout(MissionType type, MissionClearType leftOut)
{
    Tally tally;
    for (const auto& [id, record] : BMUserInfo::State().MissionInfo) {
        // GetMissionInfo gives the empty rule for an unknown id, so its result can be read without
        // a check.
        if (record->Type != ToInt(type) || GetMissionInfo(record->ID)->ClearType == leftOut)
            continue;
        ++tally.all;
        if (record->IsReceived)
            ++tally.received;
    }
    return tally;
}

// The all-clear mission is left out because it would otherwise wait for itself: unclaimed, it
// would keep the tally from being complete.
Tally DailyTally()
{
    return TallyWithout(MissionType::DailyMission, MissionClearType::DailyMissionAllClear);
}

Tally WeeklyTally()
{
    return TallyWithout(MissionType::WeeklyMission, MissionClearType::WeeklyMissionAllClear);
}

// Unlike the tallies, this leaves no clear type out, so a claimed all-clear mission is counted
// too.
std::int64_t CountReceived(MissionType type)
{
    return std::ranges::count_if(BMUserInfo::State().MissionInfo, [&](const auto& entry) {
        return entry.second->Type == ToInt(type) && entry.second->IsReceived;
    });
}

// A mission without a record counts as not claimed.
bool IsReceived(std::int32_t missionID)
{
    const auto record = BMUserInfo::GetMission(missionID);
    return record && record->IsReceived;
}

// A mission that the player has no record of holds nothing up.
bool IsRelayGroupClaimed(MissionType type, std::int32_t group)
{
    // Looks for one record of the group that is still unclaimed. A group with no missions
    // therefore counts as claimed.
    return std::ranges::none_of(GetMissionList(type), [&](const auto& mission) {
        if (mission->OpenType != MissionOpenType::RelayMission || mission->OpenValue != group)
            return false;
        const auto record = BMUserInfo::GetMission(mission->missionID);
        return record && !record->IsReceived;
    });
}

// All point missions of an arena begin together, so the first one tells where the counter stood.
std::int32_t PointsOf(MissionType type, CollectionType counter)
{
    const auto first = FindFirst(Tables().missions, [&](const MissionInfo& mission) { return mission.missionType == type; });
    // Without a rule of this type there is no starting point to measure from.
    if (!first)
        return 0;
    const auto record = BMUserInfo::GetMission(first->missionID);
    const std::int64_t points = BMUserInfo::GetCollectionValue(counter);
    // The counter keeps running, so the value at the start is taken off: a counter of 130 that
    // began at 100 gives 30 points. Without a record the whole 130 is given. The subtraction is
    // done in 64 bits before the result is narrowed.
    return Saturate32(record ? points - record->StartCollectionValue : points);
}

} // namespace

Ref<const MissionInfo> nullMissionInfo()
{
    return Tables().nullMissionInfo;
}

Ref<const MissionInfo> GetMissionInfo(std::int32_t missionID)
{
    const auto mission = Tables().missions.Get(missionID);
    return mission ? mission : nullMissionInfo();
}

// Searches the whole table at each call and builds a new list; the daily missions are kept ready
// in Tables().dailyMissions for that reason or not, but hold the same rules.
Rows<MissionInfo> GetMissionList(MissionType type)
{
    return Filtered(Tables().missions, [&](const MissionInfo& mission) { return mission.missionType == type; });
}

// Every season other than 0 gets the list of ScenarioSeason_1.
Rows<MissionInfo> GetStoryRushMission(std::int32_t season)
{
    return GetMissionList(season == 0 ? MissionType::ScenarioSeason_0 : MissionType::ScenarioSeason_1);
}

bool CheckClearMission(std::int32_t missionID)
{
    return CheckClearMission(BMUserInfo::GetMission(missionID));
}

// The order matters: a missing record must be ruled out before it is read, and a claimed mission
// is not clear again even if its goal is still met. The goal is judged from the record's starting
// value.
bool CheckClearMission(const Ref<const BRMissionInfo>& record)
{
    return record && !record->IsReceived && GetMissionInfo(record->ID)->ClearMission(record->StartCollectionValue);
}

float GetMissionProgress(const BRMissionInfo& record)
{
    return GetMissionInfo(record.ID)->ClearMissionProgress(record.StartCollectionValue);
}

// Goes through the list that the loader made of the rows with AutoClear 1, so it gives nothing
// before the first load.
std::vector<std::int32_t> GetAutoClearMission()
{
    std::vector<std::int32_t> ids;
    for (const auto& mission : Tables().autoClearMissions)
        if (CheckClearMission(mission->missionID))
            ids.push_back(mission->missionID);
    return ids;
}

bool CheckClearRelayMission(const Ref<const BRMissionInfo>& record)
{
    if (!CheckClearMission(record))
        return false;
    const std::int32_t group = GetMissionInfo(record->ID)->OpenValue;
    // Groups up to 1 have none before them. For group 3, all recorded relay missions of group 2
    // with the same mission type must be claimed first.
    return group <= 1 || IsRelayGroupClaimed(static_cast<MissionType>(record->Type), group - 1);
}

bool CheckAllClearRelayMissionGroup(std::int32_t group)
{
    return IsRelayGroupClaimed(MissionType::RelayMissionEvent, group);
}

// True as well when the player has no daily records at all.
bool CheckDailyMissionClear()
{
    return DailyTally().IsComplete();
}

bool CheckWeeklyMissionClear()
{
    return WeeklyTally().IsComplete();
}

float CheckProgressDailyMissionClear()
{
    return DailyTally().Share();
}

float CheckProgressWeeklyMissionClear()
{
    return WeeklyTally().Share();
}

std::int64_t GetDailyMissionClearCount()
{
    return CountReceived(MissionType::DailyMission);
}

std::int64_t GetWeeklyMissionClearCount()
{
    return CountReceived(MissionType::WeeklyMission);
}

std::int32_t GetArenaAttackWinPoint()
{
    return PointsOf(MissionType::ArenaDaily, CollectionType::ArenaAttackWinPoint);
}

std::int32_t GetTagArenaAttackWinPoint()
{
    return PointsOf(MissionType::TagArenaDaily, CollectionType::TagArenaAttackWinPoint);
}

std::int32_t GetWorldArenaPlayPoint()
{
    return PointsOf(MissionType::WorldArenaWeekly, CollectionType::WorldArenaPlayPoint);
}

bool CheckCompleteMissionIDClear(std::int32_t missionID)
{
    // ClearVal_1 holds a mission id here, not an amount.
    return IsReceived(GetMissionInfo(missionID)->ClearVal_1);
}

bool CheckJoinSpecificTime(std::int32_t missionID)
{
    const auto mission = GetMissionInfo(missionID);
    const std::int32_t hour = BMUserInfo::GetTime().Hour();
    // The closing hour is outside the range: with values 12 and 14 this holds from 12:00 until
    // just before 14:00. A claimed mission passes at any hour.
    return IsReceived(missionID) || (mission->ClearVal_1 <= hour && hour < mission->ClearVal_2);
}

bool CheckDailyMissionAlram()
{
    return std::ranges::any_of(Tables().dailyMissions, [](const auto& mission) {
        return mission->missionID != SilentDailyMission && CheckClearMission(mission->missionID);
    });
}

} // namespace BMMission
