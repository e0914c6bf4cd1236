#pragma once

#include "base/enums/popupbox_stack_order.h"
#include "engine/scene/component.h"
#include "framework/popups/popup_box_arg.h"

class Button;

// The base of the component on the root of every popup's template. A popup keeps its record in InitPopupbox, builds its display
// in Start, and answers in ClosePopup. It never destroys itself.
class PopupBoxBase : public Component {
public:
    // Set by the manager.
    EPopupboxType popupboxType{};
    std::int32_t uid = 0;
    bool isBackground = false;
    bool isBackgroundAlpha0 = false;
    PopupboxStackOrder order = PopupboxStackOrder::DEFAULT;

    // While it is set, neither the back key, a tap beside the popup nor CloseAllPopupBox closes it.
    bool isNotClose = false;
    FIELDS_OF(Component, isNotClose)

    virtual void InitPopupbox(Ref<PopupBoxArg>) {}

    // Runs once, whatever closed the popup.
    virtual void ClosePopup() {}

    // Asks the manager to close this popup.
    void CloseSelf();

    METHODS(CloseSelf)

protected:
    void Created() override;

    // The button may be none. `before` notes for ClosePopup which button it was.
    void CloseOnPress(Link<Button> button, std::function<void()> before = nullptr);

    // The same for a button that pays, chooses or gives something up: a finger that goes on tapping doesn't answer.
    void AnswerOnPress(Link<Button> button, std::function<void()> before = nullptr);

    // The record as the popup's own type. Another type is the caller's mistake, and throws.
    template<class Arg> static Ref<Arg> Expect(const Ref<PopupBoxArg>& boxArg)
    {
        auto own = boxArg.As<Arg>();
        if (!own)
            throw std::invalid_argument(fmt::format("the popup needs a {}", TypeName<Arg>()));
        return own;
    }
};
