#pragma once

#include "engine/scene/component.h"

class Button;

// The question whether to end a guide early. Template: "common:TutorialSkipPf".
class TutorialSkipUI : public Component {
public:
    Link<Button> OkBtn, CancelBtn;
    FIELDS_OF(Component, OkBtn, CancelBtn)
};
