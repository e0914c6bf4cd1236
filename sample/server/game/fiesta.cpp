// The fiesta. Each day with a visit opens that day's missions, and all begins anew with its next run.
#include "base/records/events/br_attendance_mission_event.h"
#include "base/records/events/br_event_info.h"
#include "data/player/offers/missions.h"
#include "data/rules/events/event_list.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "sample/server/core/events.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/missions.h"

namespace Server {

namespace {

constexpr std::int32_t FiestaAttendance = ToInt(EEVENT::EVENT_ID_1011);
constexpr std::int32_t Lanterns = 135; // what the missions pay, for the fiesta's prize
constexpr std::int32_t VeteransDays = 3;
constexpr std::int64_t VeteransLanterns = 120;
constexpr std::int32_t VeteransClaim = 1001;

void OpenDays()
{
    for (const auto& mission : BMMission::GetMissionList(MissionType::Event1011))
        if (mission->CheckOpen())
            BeginMission(*mission, EventSeason());
}

void VisitFiesta()
{
    const auto runs = BMEvent::TryGetEventTime(EEVENT::EVENT_ID_1012);
    if (runs.empty())
        return;
    const BREventInfo& run = *runs.back();
    EndOtherSeasons(MissionType::Event1011, EventSeason());
    auto& visits = State().AttendanceMissionEvent;
    if (visits->tmStartEvent != run.tmStart)
        visits = Ref<BRAttendanceMissionEvent>::Of(
            {.EventType = FiestaAttendance, .tmStartEvent = run.tmStart, .tmEndEvent = run.tmEnd});
    if (NotAhead(visits->tmLastAttendance).Date() < Now().Date()) {
        ++visits->AttendanceCount;
        visits->tmLastAttendance = Now();
    }
    OpenDays();
}

} // namespace

WHEN(TimePasses)
{
    VisitFiesta();
}

// He is there for the third day. One mission of the days before is claimed, and two are done.
WHEN(MadeVeteran)
{
    VisitFiesta();
    State().AttendanceMissionEvent->AttendanceCount = VeteransDays;
    OpenDays();
    Grant(Lanterns, -1, VeteransLanterns);

    for (const std::int32_t missionID : {VeteransClaim, 1011, 1022}) {
        const auto mission = BMUserInfo::GetMission(missionID);
        mission->StartCollectionValue -= BMMission::GetMissionInfo(missionID)->CheckMissionProgress(0).clear;
        mission->IsReceived = missionID == VeteransClaim;
    }
}

} // namespace Server
