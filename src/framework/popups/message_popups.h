#pragma once

#include "base/enums/popupbox_stack_order.h"
#include "engine/core/ref.h"
#include "engine/flow/owner.h"

#include <functional>
#include <string>

struct PBConfirm;
struct PBPush;
struct PBYesNo;

// The plainest popups, for callers that have little but a text. The popup opens in a later frame, so there is still time
// to subscribe to the record that is answered, or to change it.
namespace BMPopupBox {

// A message with one button.
Ref<PBConfirm> ShowMessage(std::string text, PopupboxStackOrder order = PopupboxStackOrder::DEFAULT);

// A question with yes and no. `onYes` is called only as long as `asker` lives; none stands for the whole program.
Ref<PBYesNo> ShowQuestion(std::string text, Owner* asker, std::function<void()> onYes);

// A notice that goes by itself. A battle stays in sight and in reach under it.
Ref<PBPush> ShowToast(std::string text);

} // namespace BMPopupBox
