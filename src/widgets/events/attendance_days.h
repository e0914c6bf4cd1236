#pragma once

#include "content/rows/rows.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class BCTMPro;
class Button;
class ResourceReward;
struct AttendanceEventInfo;

// Where a day stands for a player who has come so many days, and taken the gifts of so many.
enum class DayState { Ahead, Claimable, Taken };
DayState StateOfDay(std::int32_t day, std::int32_t attendanceCount, std::int32_t rewardCount);

// The slot of one day. Template: "common:AttendanceDay".
class AttendanceDay : public Component {
public:
    Link<BCTMPro> dayCount;
    Link<BCTMPro> dayCount2; // optional: the same for a day that can be claimed
    Link<ResourceReward> dayReward;
    Link<BCTMPro> dayResourceName;
    Link<SceneObject> dayClear;       // shown while it can be claimed
    Link<SceneObject> dayClearEffect; // optional: the same
    Link<SceneObject> dayComplete;
    Link<Button> dayBtn;
    FIELDS_OF(Component, dayCount, dayCount2, dayReward, dayResourceName, dayClear, dayClearEffect, dayComplete, dayBtn)

    void Draw(const AttendanceEventInfo& row, DayState state);
};

// The days of an attendance event, in the slots below this object. Slots without a row are hidden.
class AttendanceDays : public Component {
public:
    FIELDS_OF(Component)

    void Draw(const Rows<AttendanceEventInfo>& rows, std::int32_t attendanceCount, std::int32_t rewardCount);
    // A press on any day that can be claimed. The server chooses the day.
    Stream<> OnClaim();
};
