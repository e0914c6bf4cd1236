#pragma once

#include "engine/core/date_time.h"
#include "framework/text/bctm_pro.h"

// What the countdown displays share: two labels with one text, which take turns each second. The template gives them the
// string whose places the numbers fill.
class BlinkingTimer : public Component {
public:
    Link<BCTMPro> textTimer;
    Link<BCTMPro> timerEffect; // the highlighted copy; without one nothing blinks
    FIELDS_OF(Component, textTimer, timerEffect)

    // While the timer runs, shows the other one of the labels.
    void VisibleObject();

protected:
    void Start() override;

    virtual void UpdateText() = 0;
    virtual bool IsRunning() const = 0;

    // By the server's clock; zero when less than a second is left.
    static TimeSpan TimeUntil(DateTime end);
    void ShowLabels(bool plain, bool highlighted);

    template<class... A> void SetTexts(const A&... parts)
    {
        textTimer->SetText(parts...);
        if (timerEffect)
            timerEffect->SetText(parts...);
    }
};
