#pragma once

#include "base/enums/user_condition.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRActionEvent;
struct BRAttendanceEvent2;
struct BRAttendanceEvent;
struct BRAttendanceInfo;
struct BRAttendanceMissionEvent;

// The player's progress in attendance and point events.
namespace BMUserInfo {

// Of a list of records of which the store holds one, the last stays.
void AddAttendance(const Ref<BRAttendanceInfo>& attendance);
void AddAttendance(const std::vector<Ref<BRAttendanceInfo>>& attendances);

void AddEventAttendance(const Ref<BRAttendanceEvent>& event);
std::vector<Ref<BRAttendanceEvent>> GetAttendaceEventList();
Ref<BRAttendanceEvent> GetAttendanceEventInfo(std::int32_t eventType);
bool IsAttendanceRunning(const BRAttendanceEvent& event);

// The attendance event that runs now; of several, the one stored last.
struct RunningAttendanceEvent {
    UserCondition type;
    DateTime tmStart;
    DateTime tmEnd;
};
std::optional<RunningAttendanceEvent> GetAttendanceEventType();

void AddEventAttendanceEvent2(const Ref<BRAttendanceEvent2>& event);
Ref<BRAttendanceEvent2> GetAttendanceEvent2Info();

void AddAttendanceMissionEvent(const Ref<BRAttendanceMissionEvent>& event);
void AddAttendanceMissionEvent(const std::vector<Ref<BRAttendanceMissionEvent>>& events);
// Whether the attendance-mission event runs.
bool CheckAttendanceEventTime();

void AddActionEvent(const Ref<BRActionEvent>& event);
void AddActionEvent(const std::vector<Ref<BRActionEvent>>& events);
void DelActionEvent(const std::vector<Ref<BRActionEvent>>& events);
Ref<BRActionEvent> GetActionEvent(std::int32_t eventUID);

} // namespace BMUserInfo
