/*
 * Takes a coupon code from an input field and sends it to the server, from the button or by
 * submitting the field. An empty field brings a toast instead of a request, and the popup stays
 * open until a reply or a cancel closes it.
 */
#include "content/texts/bm_string.h"
#include "engine/ui/controls/input_field.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "net/game_server/events.h"
#include "net/protocol/game/events.h"
#include "net/session/request_guard.h"

namespace {

constexpr std::int32_t NoCouponText = 8652;

} // namespace

// Sends a coupon's code as it was typed, and closes at any answer. The session shows what came of it.
class PopupboxCupon : public PopupBoxBase {
public:
    Link<InputField> cupon;
    Link<Button> btnChangeName; // sends
    Link<Button> btnCancel;
    FIELDS_OF(PopupBoxBase, cupon, btnChangeName, btnCancel)

protected:
    void Start() override
    {
        CloseOnPress(btnCancel);
        // Both ways of sending meet in OnClickChange, so the check for an empty field and the
        // guard apply to both.
        btnChangeName->OnPress().Merge(cupon->OnSubmit().AsSignal()).Subscribe(this, [this] { OnClickChange(); });
        GameServer::OnCouponRewardAck().Subscribe(this, [this] { CloseSelf(); });
    }

private:
    void OnClickChange()
    {
        // Only a field without any characters is held back. A code of spaces is still sent, as
        // nothing is trimmed.
        if (cupon->Text().empty())
            BMPopupBox::ShowToast(BMString::GetString(NoCouponText));
        else
            sendPacket.Send([&] { GameServer::CouponRewardReq(cupon->Text()); });
    }

    RequestGuard sendPacket;
};
COMPONENT(PopupboxCupon)
