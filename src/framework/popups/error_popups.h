#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/popupbox_stack_order.h"

#include <functional>

// Tell the player the text of an error code, or the code itself where it has no text.
namespace BMPopupBox {

// After code 1 the program quits.
void ShowServerError(std::int32_t iError);

// The action runs when the popup closes, however it does. No code quits here.
void ShowServerError(std::int32_t iError, std::function<void()> confirmAction,
                     PopupboxStackOrder order = PopupboxStackOrder::DEFAULT);

// Error_Invisible shows nothing.
void ShowClientError(BMError error);
void ShowClientError(std::int32_t iError);

} // namespace BMPopupBox
