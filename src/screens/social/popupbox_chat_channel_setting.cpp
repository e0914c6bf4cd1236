/*
 * Checks a typed channel number on the device and then asks the game server to move the player
 * there. The button and the field's submit both lead to Change, which shows an error or sends the
 * request. The acknowledgement closes the popup and shows a toast.
 */
#include "base/enums/bm_error.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "net/game_server/chat.h"
#include "net/protocol/game/chat.h"
#include "net/session/request_guard.h"

namespace {

constexpr std::int32_t ChangedText = 27501;

} // namespace

// Moves the player to another channel of the chat.
class PopupboxChatChannelSetting : public PopupBoxBase {
public:
    Link<InputField> inputField;
    Link<Button> close1Btn, changeBtn;
    // Both ends are allowed: with these defaults 1 and 100 pass, 0 and 101 don't.
    std::int32_t minValue = 1;
    std::int32_t maxValue = 100;
    FIELDS_OF(PopupBoxBase, inputField, close1Btn, changeBtn, minValue, maxValue)

protected:
    void Start() override
    {
        inputField->SetText(std::to_string(BMUserInfo::State().ChatChannel));
        CloseOnPress(close1Btn);
        changeBtn->OnPress().Subscribe(this, [this] { Change(); });
        inputField->OnSubmit().Subscribe(this, [this] { changeBtn->Press(); });
    }

private:
    // The missing value is ruled out first because the later tests dereference it. For a player in
    // channel 7, 101 is out of range, 7 is a duplicate and 8 gives None.
    BMError Check(std::optional<std::int32_t> channel) const
    {
        if (!channel)
            return BMError::Error_ChatChannelInvalidChannelID;
        if (*channel < minValue || *channel > maxValue)
            return BMError::Error_ChatChannelOutOfRangeChannelID;
        return *channel == BMUserInfo::State().ChatChannel ? BMError::Error_ChatChannelDupChannelID : BMError::None;
    }

    void Change()
    {
        const auto channel = ParseInt(ToPlainWidth(inputField->Text()));
        if (const BMError error = Check(channel); error != BMError::None)
            return BMPopupBox::ShowClientError(error);

        const auto changed = [this] {
            CloseSelf();
            BMPopupBox::ShowToast(BMString::GetString(ChangedText));
        };
        // The sending lambda captures channel by reference, so it has to run before Change
        // returns. The two later handlers outlive this call and capture just the popup.
        request.Send(
            this,
            [&] {
                changeBtn->SetUsable(false);
                GameServer::NewChangeChatChannelReq(*channel);
            },
            GameServer::OnNewChangeChatChannelAck(), changed, [this] { changeBtn->SetUsable(true); });
    }

    RequestGuard request;
};
COMPONENT(PopupboxChatChannelSetting)
