#pragma once

#include "base/enums/popupbox_stack_order.h"
#include "engine/core/ref.h"

#include <string>

struct PBConfirm;
struct PBPush;

// The two plainest popups, for callers that have little but a text. The popup opens in a later frame, so there is still time
// to subscribe to the record that is answered, or to change it.
namespace BMPopupBox {

// A message with one button.
Ref<PBConfirm> ShowMessage(std::string text, PopupboxStackOrder order = PopupboxStackOrder::DEFAULT);

// A notice that goes by itself.
Ref<PBPush> ShowToast(std::string text);

} // namespace BMPopupBox
