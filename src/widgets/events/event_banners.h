#pragma once

#include "widgets/timers/timer_ui.h"

struct EventList;

// The head of an event's form: picture, title, a figure's words, and the time that is left, which follows by SetTime.
class EventBanner : public DayTimerUI {
public:
    Link<SceneObject> bannerImage;
    Link<BCTMPro> textTitle, textDesc1, textDesc2; // all texts are optional
    Link<SceneObject> speechImage;                 // optional: the bubble around textDesc2
    Link<SceneObject> timeObj;                     // optional: the ground of the countdown
    FIELDS_OF(DayTimerUI, bannerImage, textTitle, textDesc1, textDesc2, speechImage, timeObj)

protected:
    void Present(const EventList& eventList);
    // An id that names no text hides the label.
    static void ShowText(Link<BCTMPro> label, std::int32_t stringID);
    void UpdateText() override;

private:
    void TimeOff();

    bool hideEndTime = false;
};

// Its countdown blinks. Template: "common:EventBanner1".
class EventBanner1 : public EventBanner {
public:
    FIELDS_OF(EventBanner)

    void initEventBanner1(const EventList& eventList) { Present(eventList); }
};

// Template: "common:EventBanner2".
class EventBanner2 : public EventBanner {
public:
    FIELDS_OF(EventBanner)

    void initEventBanner2(const EventList& eventList) { Present(eventList); }
};

// A large one, with a third description and perhaps an animation. Template: "common:EventBanner3".
class EventBanner3 : public EventBanner {
public:
    Link<BCTMPro> textDesc3;
    FIELDS_OF(EventBanner, textDesc3)

    void initEventBanner3(const EventList& eventList);

private:
    // Loops an event's animation inside the picture, at that height.
    void OpenAni(std::int32_t aniID, std::int32_t aniPosY);
};

// A banner beside a button that leads to a scene.
class EventSceneMoveButtonBox : public EventBanner {
public:
    FIELDS_OF(EventBanner)

    void initEventBanner2(const EventList& eventList) { Present(eventList); }
};
