/*
 * Fills two kinds of panel that differ only in the event they ask for and the missions they let
 * through. ShowMissions takes the list and the end time from one gathering, so the timer fits the
 * missions shown. Each panel does this in Start, and reads its fields then.
 */
#include "widgets/missions/mission_event_ui.h"

#include "data/rules/events/event_list.h"
#include "data/rules/events/event_missions.h"
#include "data/rules/missions/mission_info.h"
#include "widgets/missions/mission_scroll_view.h"
#include "widgets/timers/timer_ui.h"

COMPONENT(MissionEventUI)
COMPONENT(MissionEventUI2)

void MissionEventPanel::ShowMissions(EEVENT kind, const std::function<bool(const MissionInfo&)>& isWanted)
{
    auto [missions, endTime] = BMEvent::GatherMissions(BMEvent::TryGetEventTime(kind), isWanted);
    timer->SetTime(endTime);
    scrollView->SetSortedList(std::move(missions));
}

void MissionEventUI::Start()
{
    // The event is fixed and the group varies: with the default missionType of 1, only missions
    // whose eventType is 1 are kept.
    ShowMissions(EventKind::TimedMissions, [this](const MissionInfo& mission) { return mission.eventType == missionType; });
}

void MissionEventUI2::Start()
{
    ShowMissions(eventType, [](const MissionInfo& mission) { return mission.missionType == MissionType::MissionEvent; });
}
