/*
 * Both kinds of error go through ShowError, which looks up the text of the code, plays the error
 * sound and opens a one-button message. The server variant then subscribes its action to the
 * record that comes back.
 */
#include "framework/popups/error_popups.h"

#include "account/auth.h"
#include "content/texts/bm_string.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/message_popups.h"
#include "framework/sound/bm_sound.h"

namespace BMPopupBox {

namespace {

constexpr std::int32_t FatalServerError = 1;

Ref<PBConfirm> ShowError(std::int32_t code, std::string fallback, PopupboxStackOrder order = PopupboxStackOrder::DEFAULT)
{
    const std::string text = BMString::GetErrorString(code);
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_Error");
    // An empty text counts as none: server code 7 without a text shows "Server error = 7".
    return ShowMessage(text.empty() ? std::move(fallback) : text, order);
}

} // namespace

void ShowServerError(std::int32_t iError)
{
    // The second argument, even as nullptr, selects the overload below; without it this function
    // would call itself forever.
    ShowServerError(iError, iError == FatalServerError ? BMAuth::Quit : nullptr);
}

void ShowServerError(std::int32_t iError, std::function<void()> confirmAction, PopupboxStackOrder order)
{
    const auto message = ShowError(iError, fmt::format("Server error = {}", iError), order);
    if (confirmAction)
        message->subjectConfirm.Subscribe(&Owner::Program(), std::move(confirmAction));
}

void ShowClientError(BMError error)
{
    if (error != BMError::Error_Invisible)
        ShowError(ToInt(error), fmt::format("Client error = {}", error));
}

void ShowClientError(std::int32_t iError)
{
    ShowError(iError, fmt::format("Client error = {}", iError));
}

} // namespace BMPopupBox
