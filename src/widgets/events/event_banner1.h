#pragma once

#include "widgets/timers/timer_ui.h"

struct EventList;

// The head of an event's form: picture, title, a figure's words, and the time that is left.
class EventBanner1 : public DayTimerUI {
public:
    Link<SceneObject> bannerImage;
    Link<BCTMPro> textTitle, textDesc1;
    Link<SceneObject> speechImage; // the bubble around textDesc2
    Link<BCTMPro> textDesc2;
    Link<SceneObject> timeObj; // optional: the ground of the countdown
    FIELDS_OF(DayTimerUI, bannerImage, textTitle, textDesc1, speechImage, textDesc2, timeObj)

    // The end follows by SetTime.
    void initEventBanner1(const EventList& eventList);

protected:
    void UpdateText() override;

private:
    void TimeOff();

    bool hideEndTime = false;
};
