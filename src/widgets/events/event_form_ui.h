#pragma once

#include "base/enums/user_condition.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"
#include "engine/scene/component.h"

struct BRMissionInfo;
struct EventList;

// What the event box tells a form that it has made.
struct EventFormArg {
    Ref<const EventList> event;                 // the row of this form
    DateTime tmEnd;                             // of the event
    UserCondition userType{};                   // for attendance events
    std::vector<Ref<BRMissionInfo>> missions{}; // for mission events
};

// A form of the event box, on the root of its template: "common:EventForm_" with the number of its EventForm.
// It fills the room of 904 x 584 at the right of the tabs.
class EventFormUI : public Component {
public:
    FIELDS_OF(Component)

    // Once, before the form is first shown.
    virtual void InitForm(const EventFormArg& arg) = 0;
};
