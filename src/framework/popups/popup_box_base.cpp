/*
 * Puts a new popup on the popup canvas, and turns presses of its buttons into requests to the
 * manager to close it. These go through CloseSelf, which does nothing while a payment of this
 * popup is under way.
 */
#include "framework/popups/popup_box_base.h"

#include "engine/scene/scene.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/popup_stage.h"

COMPONENT(PopupBoxBase)

void PopupBoxBase::Created()
{
    if (const auto canvas = Scene::FindByTag(PopupStage::CanvasTag))
        Object()->SetParent(canvas);
}

void PopupBoxBase::CloseSelf()
{
    if (!IsPaying(*this))
        BMPopupBox::ClosePopupBox(Object());
}

void PopupBoxBase::CloseOnPress(Link<Button> button, std::function<void()> before)
{
    if (!button)
        return;
    button->OnPress().Subscribe(this, [this, before] {
        // The note comes first because ClosePopup reads it. It is taken even when CloseSelf then
        // refuses, so `before` may run several times for one popup.
        if (before)
            before();
        CloseSelf();
    });
}

void PopupBoxBase::AnswerOnPress(Link<Button> button, std::function<void()> before)
{
    if (!button)
        return;
    AimedPresses(*button).Subscribe(this, [this, before] {
        if (before)
            before();
        CloseSelf();
    });
}
