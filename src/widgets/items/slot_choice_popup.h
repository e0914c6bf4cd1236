#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/popups/popup_box_base.h"
#include "net/session/request_guard.h"

class ItemListBase;
struct BRUnitInfo;

// The base of the popups that list what could go into a hero's slot. Their templates begin with "popupbox:SlotChoicePopup":
// "List" is a grid that lacks its list component and card, and "Side" is a hidden panel at its right.
class SlotChoicePopup : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<EmptyScrollViewUI> noItems;
    FIELDS_OF(PopupBoxBase, closeBtn, noItems)

protected:
    // In Start, before the list is filled: wires the close button, the sign of the empty list and GearChanged. While a choice is
    // under way, the list takes no other.
    void Follow(ItemListBase& list, void (EmptyScrollViewUI::*emptyEffect)() = &EmptyScrollViewUI::PlayEffect);

    // The choice made here, or in a popup above, has been put on.
    virtual void GearChanged() { CloseSelf(); }

    // Asks the server, once at a time, and lets the hero speak.
    void Equip(const BRUnitInfo& hero, EItemType slot, std::int64_t itemKey, std::int32_t skinIndex = -1);

private:
    RequestGuard equipping;
};
