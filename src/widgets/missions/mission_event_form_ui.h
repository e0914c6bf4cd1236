#pragma once

#include "base/enums/rewards/event_form.h"
#include "widgets/events/event_form_ui.h"

class EventBanner1;
class MissionScrollView;
struct BRMissionInfo;

// A mission event's banner over the missions that its screen has gathered. Template: "common:EventForm_1".
class MissionEventFormUI : public EventFormUI {
public:
    Link<MissionScrollView> scrollView;
    Link<EventBanner1> banner; // optional
    EventForm eventFormID = EventForm::MISSION_FORM;
    FIELDS_OF(EventFormUI, scrollView, banner, eventFormID)

    void InitForm(const EventFormArg& arg) override;
    // Once. The rows are not made before the form is shown.
    void initMissionForm(std::int32_t eventListUID, std::vector<Ref<BRMissionInfo>> missions, DateTime endTime);

protected:
    void Shown() override;

private:
    void MakeRows();

    std::optional<std::vector<Ref<BRMissionInfo>>> missionList; // while it waits for its rows
};
