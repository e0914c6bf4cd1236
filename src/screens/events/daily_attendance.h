#pragma once

#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class AttendanceRewardScrollView;
class BCTMPro;
class Button;

// The gifts of the daily attendance. A touch on any of them, or on the button, takes the next one that is due.
// Template: "common:AttendanceUI".
class AttendanceUI : public Component {
public:
    Link<BCTMPro> attendanceText; // the gifts taken so far
    Link<AttendanceRewardScrollView> scrollView;
    Link<Button> claimBtn;
    FIELDS_OF(Component, attendanceText, scrollView, claimBtn)

    void UpdateUI();

protected:
    void Start() override;

private:
    void Claim();

    RequestGuard request;
};
