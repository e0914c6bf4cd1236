#pragma once

#include "engine/ui/controls/button.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/small/count_chooser.h"

// The base of the popups that ask how often a dungeon is to be played.
class RepeatCountPopup : public PopupBoxBase {
public:
    Link<CountChooser> chooser;
    Link<ResourceReward> cost;
    Link<Button> okBtn, cancelBtn;
    FIELDS_OF(PopupBoxBase, chooser, cost, okBtn, cancelBtn)

protected:
    // As many as the tickets and the mode allow. The cost follows the count, and OK waits for one above 0.
    void OfferPlaysOf(std::int32_t dungeonID);
};
