#pragma once

#include "engine/flow/ease.h"
#include "engine/ui/controls/button.h"
#include "framework/text/bctm_pro.h"

// A button that counts down seconds of game time.
class TimerButton : public Component {
public:
    Link<BCTMPro> timerText;
    Link<BCTMPro> timerTextForAni; // the copy that swells and fades at every fifth second and the last ones
    Link<Button> btn;
    Vec3 aniScaleValue{1.1f, 1.1f, 1.1f};
    float aniScaleDuration = 0.24f;
    Ease aniScaleEase = Ease::InOutCirc;
    FIELDS_OF(Component, timerText, timerTextForAni, btn, aniScaleValue, aniScaleDuration, aniScaleEase)

    // Begins a countdown, in place of one that runs.
    void Init(std::int32_t seconds = 15);
    // Ends it without a time-out.
    void StopTimer() { countdown.Stop(); }

    // A press, whether it counts or not; and the second after 0.
    Stream<std::int32_t> OnConfirm() const { return _subjectConfirm; }
    Stream<std::int32_t> OnTimeOut() const { return _subjectTimeOut; }

protected:
    void Start() override;

private:
    Sequence CountDown(std::int32_t seconds);
    void Pulse(std::int32_t number);

    RunSlot countdown;
    Subject<std::int32_t> _subjectConfirm;
    Subject<std::int32_t> _subjectTimeOut;
};
