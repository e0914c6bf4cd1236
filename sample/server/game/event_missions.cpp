// The missions that events set, for as long as they run.
#include "data/rules/events/event_missions.h"
#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/events.h"
#include "data/player/offers/missions.h"
#include "data/rules/events/event_list.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/missions.h"

namespace Server {

namespace {

// Beginners, those who return and all others have missions of their own.
EEVENT PersonalMissions()
{
    const auto own = BMUserInfo::GetAttendanceEventType();
    switch (own ? own->type : UserCondition::Event1003_Condition_Old) {
    case UserCondition::Event1003_Condition_New: return EventKind::BeginnerMissions;
    case UserCondition::Event1003_Condition_Return: return EventKind::ReturneeMissions;
    case UserCondition::Event1003_Condition_Old: break;
    }
    return EventKind::RegularMissions;
}

// When the running events of these kinds began, by the missions that they set.
std::map<std::int32_t, std::int32_t> RunsOf(std::initializer_list<EEVENT> kinds)
{
    std::map<std::int32_t, std::int32_t> runs;
    for (const EEVENT kind : kinds)
        for (const auto& event : BMEvent::TryGetEventTime(kind))
            for (const std::int32_t id : BMEvent::MissionIDsOf(*event))
                if (BMMission::GetMissionInfo(id)->missionType != MissionType::DailyMission)
                    runs[id] = (event->tmStart - DateTime(2024, 1, 1)).Days();
    return runs;
}

std::vector<std::int32_t> RunningMissions()
{
    // Who is no beginner any more keeps a beginner's missions until their event ends.
    using namespace EventKind;
    const auto all = RunsOf({TimedMissions, BeginnerMissions, ReturneeMissions, RegularMissions});
    for (const MissionType type : {MissionType::Event, MissionType::MissionEvent})
        EndMissions(Filtered(BMUserInfo::GetMission(type), [&](const BRMissionInfo& held) {
            const auto run = all.find(held.ID);
            return run == all.end() || run->second != held.Season;
        }));
    std::vector<std::int32_t> ids;
    for (const auto& [id, run] : RunsOf({TimedMissions, PersonalMissions()})) {
        BeginMission(*BMMission::GetMissionInfo(id), run);
        ids.push_back(id);
    }
    return ids;
}

} // namespace

WHEN(TimePasses)
{
    RunningMissions();
}

// One of each event's missions is done.
WHEN(MadeVeteran)
{
    for (const std::int32_t id : RunningMissions())
        if (id % 10 == 1)
            BMUserInfo::GetMission(id)->StartCollectionValue -= BMMission::GetMissionInfo(id)->GetClearValue();
}

} // namespace Server
