#pragma once

#include "engine/core/date_time.h"
#include "framework/text/bctm_pro.h"
#include "screens/hero_pass/pass_track.h"
#include "widgets/timers/timer_ui.h"

// A tab of the first pass: the player's points, the time that is left, and what the tab itself adds.
class HeroPassTab : public Component {
public:
    Link<BCTMPro> heroPointText;
    Link<DayTimerUI> textTimer;
    Link<HeroPassPointScrollView> scrollViewPoint; // optional: the levels without their rewards
    FIELDS_OF(Component, heroPointText, textTimer, scrollViewPoint)

    void UpdateText();
    void UpdatePointUI();
    void SetTime(DateTime end);
    void TimeOff();

protected:
    void Start() override;
    // Not called while the pass does not run.
    virtual void SetUp() = 0;
};
