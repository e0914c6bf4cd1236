#include "screens/commander/commander_step_popup.h"

#include "engine/ui/controls/button.h"
#include "framework/popups/error_popups.h"
#include "net/session/br_net_game_server.h"
#include "widgets/resources/cost_row.h"

void CommanderStepPopup::Start()
{
    CloseOnPress(CancelBtn);
    OkBtn->OnPress().Subscribe(this, [this] { Confirm(); });
    BRNetGameServer::Instance().OnOnBuyShopGoodsErrorCallback().Subscribe(this, [this] { ShowCosts(); });
    ShowStep();
    ShowCosts();
}

void CommanderStepPopup::Confirm()
{
    const CommanderCheck check = Check(BMCommander::OfferInShop);
    if (check)
        return Send();
    BMPopupBox::ShowClientError(check.error);
    Refused();
}
