/*
 * Fills the form of a point event from its row. InitForm looks for one uid among the events of the
 * same list, and that uid serves both the points display and the buttons, which are copied from a
 * template, one for each row that GetEventCollectionDefine returns.
 */
#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/event_rows.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/events.h"
#include "screens/events/event_action_play_ui.h"
#include "screens/events/scene_move_button_info.h"
#include "widgets/events/event_banners.h"
#include "widgets/events/event_form_ui.h"

// An event in which ordinary play earns points, with a way to each action that does. Template: "common:EventForm_3".
class PlayPointEventFormUI : public EventFormUI {
public:
    Link<EventBanner2> banner; // optional
    Link<EventActionPlayUI> points;
    Link<SceneMoveButtonInfo> btnDummy; // the button that is copied for each action
    Link<SceneObject> pointBox;
    FIELDS_OF(EventFormUI, banner, points, btnDummy, pointBox)

    void InitForm(const EventFormArg& arg) override
    {
        if (banner)
            banner->initEventBanner2(*arg.event);
        std::int32_t eventUID = -1;
        // The greatest Arg1 wins: with events that carry 7 and 12 the uid is 12. Without such an
        // event it stays -1.
        for (const auto& event : BMEvent::TryGetEventListUID(EventKind::PlayPoints, arg.event->eventListUID))
            eventUID = std::max(eventUID, BMEvent::ArgumentToInt(event->Arg1));
        points->eventUID = eventUID;
        initContentsPointBtnBox(eventUID);
    }

private:
    void initContentsPointBtnBox(std::int32_t eventUID)
    {
        btnDummy->Object()->Show(false);
        for (const auto& action : BMResource::GetEventCollectionDefine(eventUID)) {
            const auto button = btnDummy->Object()->Copy(pointBox);
            // The template was hidden above, so each copy is shown explicitly.
            button->Show(true);
            button->Get<SceneMoveButtonInfo>()->initBtn(*action);
        }
    }
};
COMPONENT(PlayPointEventFormUI)
