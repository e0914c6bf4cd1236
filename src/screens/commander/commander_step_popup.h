#pragma once

#include "data/rules/commanders/commander_checks.h"
#include "framework/popups/popup_box_base.h"

class CostRow;

// The base of the popups that ask before a commander takes a step that has a price. Template: "popupbox:CommanderStep".
class CommanderStepPopup : public PopupBoxBase {
public:
    Link<Button> OkBtn, CancelBtn;
    Link<CostRow> costParent;
    FIELDS_OF(PopupBoxBase, OkBtn, CancelBtn, costParent)

protected:
    void Start() override;

    virtual void ShowStep() = 0;
    virtual CommanderCheck Check(BMCommander::PurchaseOffer offer) const = 0;
    virtual void ShowCosts() = 0;
    // One of these follows a press on OK.
    virtual void Send() = 0;
    virtual void Refused() {}
    virtual void Taken() {}

private:
    void Confirm();
};
