#pragma once

#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class AttendanceRewardScrollView;
class BCTMPro;

// The gifts of the daily attendance. A touch on any of them takes the next one that is due.
// Template: "common:AttendanceUI".
class AttendanceUI : public Component {
public:
    Link<BCTMPro> attendanceText; // the gifts taken so far
    Link<AttendanceRewardScrollView> scrollView;
    FIELDS_OF(Component, attendanceText, scrollView)

    void UpdateUI();

protected:
    void Start() override;

private:
    void Claim();

    RequestGuard request;
};
