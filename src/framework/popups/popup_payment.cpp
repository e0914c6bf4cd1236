/*
 * Keeps the guard in a component on the popup's own object, added when PaymentOf is first called.
 */
#include "framework/popups/popup_payment.h"

#include "framework/popups/popup_box_base.h"
#include "net/session/br_net_game_server.h"

class PopupPayment : public Component {
public:
    FIELDS_OF(Component)

    AimedGuard guard;
};
COMPONENT(PopupPayment)

RequestGuard& PaymentOf(PopupBoxBase& popup)
{
    return popup.Object()->GetOrAdd<PopupPayment>()->guard;
}

bool IsPaying(const PopupBoxBase& popup)
{
    // Get adds nothing, so a popup that never asked for its guard simply isn't paying.
    const auto payment = popup.Object()->Get<PopupPayment>();
    return payment && payment->guard.IsBusy() && BRNetGameServer::Instance().Answering() == 0;
}
