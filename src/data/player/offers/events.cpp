/*
 * Stores attendance, attendance-mission and action event records in the player state and tells
 * whether the attendance kinds run now. Attendance events are kept by EventType and action events
 * by EventUID, so a record replaces the one with the same key. The other kinds have a single place
 * each, which every add overwrites. The time checks compare the stored start and end with GetTime.
 */
#include "data/player/offers/events.h"

#include "base/records/events/br_action_event.h"
#include "base/records/events/br_attendance_event.h"
#include "base/records/events/br_attendance_event2.h"
#include "base/records/events/br_attendance_info.h"
#include "base/records/events/br_attendance_mission_event.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"

namespace BMUserInfo {

void AddAttendance(const Ref<BRAttendanceInfo>& attendance)
{
    State().Attendance = attendance;
}

void AddAttendance(const std::vector<Ref<BRAttendanceInfo>>& attendances)
{
    for (const auto& attendance : attendances)
        AddAttendance(attendance);
}

void AddEventAttendance(const Ref<BRAttendanceEvent>& event)
{
    State().attendanceEventList.Set(event->EventType, event);
}

std::vector<Ref<BRAttendanceEvent>> GetAttendaceEventList()
{
    return State().attendanceEventList.Values();
}

Ref<BRAttendanceEvent> GetAttendanceEventInfo(std::int32_t eventType)
{
    return State().attendanceEventList.Get(eventType);
}

bool IsAttendanceRunning(const BRAttendanceEvent& event)
{
    const auto now = GetTime();
    // Both ends belong to the event, so it runs at the very moment of tmStartEvent and of
    // tmEndEvent.
    return event.tmStartEvent <= now && now <= event.tmEndEvent;
}

std::optional<RunningAttendanceEvent> GetAttendanceEventType()
{
    std::optional<RunningAttendanceEvent> running;
    // The loop goes on after a hit, so a later running event overwrites an earlier one. The map's
    // key is cast to the condition, so an EventType has to be a UserCondition value.
    for (const auto& [type, event] : State().attendanceEventList)
        if (IsAttendanceRunning(*event))
            running = {static_cast<UserCondition>(type), event->tmStartEvent, event->tmEndEvent};
    return running;
}

void AddEventAttendanceEvent2(const Ref<BRAttendanceEvent2>& event)
{
    State().attendanceEvent2Info = event;
}

Ref<BRAttendanceEvent2> GetAttendanceEvent2Info()
{
    return State().attendanceEvent2Info;
}

void AddAttendanceMissionEvent(const Ref<BRAttendanceMissionEvent>& event)
{
    State().AttendanceMissionEvent = event;
}

void AddAttendanceMissionEvent(const std::vector<Ref<BRAttendanceMissionEvent>>& events)
{
    for (const auto& event : events)
        AddAttendanceMissionEvent(event);
}

bool CheckAttendanceEventTime()
{
    const auto& event = State().AttendanceMissionEvent;
    const auto now = GetTime();
    // Here both ends are left out, unlike in IsAttendanceRunning: at exactly tmStartEvent the
    // result is still false.
    return event->tmStartEvent < now && now < event->tmEndEvent;
}

void AddActionEvent(const Ref<BRActionEvent>& event)
{
    State().ActionEvent.Set(event->EventUID, event);
}

void AddActionEvent(const std::vector<Ref<BRActionEvent>>& events)
{
    for (const auto& event : events)
        AddActionEvent(event);
}

void DelActionEvent(const std::vector<Ref<BRActionEvent>>& events)
{
    // Only the EventUID matters, so the records passed in need not match the stored ones
    // otherwise.
    for (const auto& event : events)
        State().ActionEvent.Remove(event->EventUID);
}

Ref<BRActionEvent> GetActionEvent(std::int32_t eventUID)
{
    return State().ActionEvent.Get(eventUID);
}

} // namespace BMUserInfo
