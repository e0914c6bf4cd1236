#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class BCTMPro;
class Button;
class Slider;

// A whole number, chosen by a slider and by two buttons. Template: "common:CountChooser".
class CountChooser : public Component {
public:
    Link<Slider> slider;
    Link<Button> plusBtn, minusBtn;
    Link<BCTMPro> countText;
    FIELDS_OF(Component, slider, plusBtn, minusBtn, countText)

    Reactive<std::int32_t> count{0};

    // The text gets the count and the most. Later calls change the limits.
    void Init(std::int32_t most, std::int32_t least = 0);

private:
    Owner limits;
};
