#include "screens/commander/commander_step_popup.h"

#include "engine/ui/controls/button.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"

void CommanderStepPopup::Start()
{
    CloseOnPress(CancelBtn);
    OkBtn->OnPress().Subscribe(this, [this] { Confirm(); });
    KeepDrawn(this, [this] {
        ShowStep();
        ShowCosts();
    });
}

void CommanderStepPopup::Confirm()
{
    const CommanderCheck check = Check(BMCommander::OfferInShop);
    if (check) {
        const auto taken = [this] {
            Taken();
            CloseSelf();
        };
        PaymentOf(*this).Send(this, [this] { Send(); }, taken, [this] { CloseSelf(); });
        return;
    }
    BMPopupBox::ShowClientError(check.error);
    Refused();
}
