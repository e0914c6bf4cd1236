#pragma once

#include "engine/scene/component.h"

class DayTimerUI;
class PointTrack;

// The player's points in an event that ordinary play advances: today's, those of the whole event, and the time that is left.
class EventActionPlayUI : public Component {
public:
    std::int32_t eventUID = 1;
    Link<DayTimerUI> timer; // optional
    Link<PointTrack> dailyTrack, totalTrack;
    FIELDS_OF(Component, eventUID, timer, dailyTrack, totalTrack)

    void UpdateUI();

protected:
    void Start() override;
};
