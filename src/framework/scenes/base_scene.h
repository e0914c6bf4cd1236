#pragma once

#include "engine/scene/component.h"

struct BackKeyOptions {
    bool duringTutorial = false; // otherwise a screen that opens in a tutorial has no back key
    double repeatSeconds = 0.3;
};

// The base of every screen's root.
class BaseScene : public Component {
public:
    FIELDS_OF(Component)

    // Gives the screen its back key. Call it once, in Start. The key closes the quick menu, else shrinks the chat, else closes
    // the front popup, else a panel of the screen, else goes back.
    void SetBackPressKey(BackKeyOptions options = {});

protected:
    // The steps of the back key that a screen may vary.
    virtual bool IgnoresBackKey() const { return false; }
    // True if there was one to close.
    virtual bool CloseOwnPanel() { return false; }
    // Even from behind a popup.
    virtual bool ClosesPanelFirst() const { return false; }
    // To the previous screen; where there is no way back it asks whether to quit.
    virtual void GoBack();

private:
    void HandleBackKey();
};
