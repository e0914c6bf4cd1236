#pragma once

#include "engine/ui/controls/button.h"
#include "framework/popups/popup_box_base.h"

// The base of the popups that hand something to the player.
class RewardPopup : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, closeBtn)

protected:
    // A finger that is still tapping through the screen before must not close the popup unseen.
    void CloseOnDeliberatePress()
    {
        constexpr double DeafSeconds = 0.3;
        constexpr double SecondsToStay = 0.2; // a double tap beside it
        isNotClose = true;
        Timer(SecondsToStay).Subscribe(this, [this] { isNotClose = false; });
        closeBtn->OnPress().IgnoreFirst(DeafSeconds).Subscribe(this, [this] { CloseSelf(); });
    }
};
