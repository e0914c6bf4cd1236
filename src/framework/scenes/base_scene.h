#pragma once

#include "engine/scene/component.h"

// The base of every screen's root.
class BaseScene : public Component {
public:
    FIELDS_OF(Component)

    // Gives the screen its back key, unless a tutorial runs. Call it once, in Start. The key closes the quick menu, else shrinks
    // the chat, else closes the front popup, else goes back; where there is no way back it asks whether to quit.
    void SetBackPressKey();
};
