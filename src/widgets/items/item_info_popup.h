#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/popup_box_base.h"

struct BRUnitInfo;

// The base of the popups that show one item and offer what can be done with it. Their templates begin with
// "popupbox:ItemInfoPopup", where all buttons but Close are hidden until they are offered.
class ItemInfoPopup : public PopupBoxBase {
public:
    Link<Button> equipBtn, releaseBtn, changeBtn, enhanceBtn, lockBtn, unlockBtn, closeBtn; // all optional
    FIELDS_OF(PopupBoxBase, equipBtn, releaseBtn, changeBtn, enhanceBtn, lockBtn, unlockBtn, closeBtn)

protected:
    // First thing in Start; it wires release and close. The hero may be none. In view mode no action is shown or runs.
    void Serve(Ref<BRUnitInfo> wearer, EItemType servedSlot, bool viewMode);

    void OnAction(Link<Button> button, std::function<void()> action);
    // Both lock buttons. `send` gets the LockEnable that is wanted.
    void OnLockAction(std::function<void(std::int32_t)> send);

    void Offer(Link<Button> button, bool isOffered);
    void OfferLock(std::int32_t lockEnable);

    // What the hero has in the served slot; -1 when it is empty, or there is no hero.
    std::int64_t WornKey() const;

    // Both close this popup.
    void PutInSlot(std::int64_t itemKey);
    void LeadTo(Ref<PopupBoxArg> next);

private:
    Ref<BRUnitInfo> hero;
    EItemType slot{};
    bool isViewMode = false;
};
