/*
 * Fills the form of an event that is played elsewhere. InitForm turns the event's row into an
 * EventTarget, leaves a scene to SceneMoveButtonInfo, and gives the button a press handler of its
 * own for a popup.
 */
#include "content/rows/event_rows.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "screens/events/event_target.h"
#include "screens/events/scene_move_button_info.h"
#include "widgets/events/event_banners.h"
#include "widgets/events/event_form_ui.h"

// An event that takes place elsewhere: its banner, and a button that leads there. Template: "common:EventForm_4".
class MoveEventForm : public EventFormUI {
public:
    Link<EventBanner3> banner;
    Link<SceneMoveButtonInfo> moveBtn; // beside a Button and a UIButtonMoveScene
    Link<BCTMPro> strBtnName;
    FIELDS_OF(EventFormUI, banner, moveBtn, strBtnName)

    void InitForm(const EventFormArg& arg) override
    {
        const auto target = EventTarget::Of(*arg.event);
        banner->initEventBanner3(*arg.event);
        banner->SetTime(arg.tmEnd);
        strBtnName->SetStringID(arg.event->buttonStr);

        if (target.kind == EventTarget::Scene)
            return moveBtn->SetMoveBtn(target.value);
        // The scene mover goes first, so that a press does just what is subscribed below.
        moveBtn->moveBtn->Remove();
        // The target is captured by value because the local is gone by the time of a press.
        moveBtn->Object()->Get<Button>()->OnPress().Subscribe(this, [target] {
            BMPopupBox::ClosePopupBox("PopupBoxEventBox"_popup);
            target.Open();
        });
    }
};
COMPONENT(MoveEventForm)
