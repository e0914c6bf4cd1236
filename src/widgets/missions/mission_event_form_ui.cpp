/*
 * Fills an event form with a banner and a list of missions. The banner is drawn as soon as
 * initMissionForm is called, while the missions wait in missionList until the form is shown.
 * Whichever comes later, the data or Shown, makes the rows.
 */
#include "widgets/missions/mission_event_form_ui.h"

#include "base/records/events/br_mission_info.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/missions.h"
#include "data/rules/events/events.h"
#include "widgets/events/event_banners.h"
#include "widgets/missions/mission_scroll_view.h"

COMPONENT(MissionEventFormUI)

void MissionEventFormUI::InitForm(const EventFormArg& arg)
{
    initMissionForm(arg.event->eventListUID, arg.missions, arg.tmEnd);
}

void MissionEventFormUI::initMissionForm(std::int32_t eventListUID, std::vector<Ref<BRMissionInfo>> missions, DateTime endTime)
{
    if (banner) {
        // A missing row costs only the banner's event content: its time and the missions are still
        // set.
        if (const auto event = BMResource::GetEventListInfo(ToInt(eventFormID), eventListUID))
            banner->initEventBanner1(*event);
        else
            Log::Warning("event list {} has no row of form {}", eventListUID, eventFormID);
        banner->SetTime(endTime);
    }
    missionList = std::move(missions);
    if (IsShown())
        MakeRows();
}

void MissionEventFormUI::Shown()
{
    // MakeRows empties missionList, so showing the form again without new data leaves its rows
    // alone.
    if (missionList)
        MakeRows();
}

void MissionEventFormUI::MakeRows()
{
    // One of them may have been claimed in another form meanwhile.
    auto missions = *std::exchange(missionList, std::nullopt);
    // A mission that the player's data doesn't hold keeps the record it came with.
    for (auto& mission : missions)
        if (const auto latest = BMUserInfo::GetMission(mission->ID))
            mission = latest;
    scrollView->SetSortedList(std::move(missions));
}
