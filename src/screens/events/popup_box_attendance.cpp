/*
 * Switches one box between the attendance page and, while an event lists a daily mission, a
 * mission page whose tab and form are made at run time. Start wires the fixed tab, adds the
 * mission tab if DailyMissionForm finds a row, and picks the first page. The mission form arrives
 * through a callback, so the player's choice is kept in state, apart from what is on screen.
 * ShowSelected brings the two together, after a choice and again when the form arrives.
 */
#include "base/enums/rewards/event_form.h"
#include "base/enums/rewards/mission_type.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_mission_info.h"
#include "content/rows/event_rows.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/event_missions.h"
#include "data/rules/events/events.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/toggle.h"
#include "framework/actions/day_refresh.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/events.h"
#include "net/game_server/missions.h"
#include "net/game_server/server_info.h"
#include "screens/events/daily_attendance.h"
#include "screens/events/event_box_tab.h"
#include "widgets/events/event_form_ui.h"

namespace {

constexpr double ReplyLull = 0.3;

// One daily mission among the ids in Arg2 is enough.
bool ListsDailyMissions(const BREventInfo& event)
{
    return std::ranges::any_of(BMEvent::ArgumentToIDs(event.Arg2), [](std::int32_t id) {
        return BMMission::GetMissionInfo(id)->missionType == MissionType::DailyMission;
    });
}

// The form of the running event that sets daily missions. There is room for one.
Ref<const EventList> DailyMissionForm()
{
    Ref<const EventList> form;
    for (const auto& event : BMEvent::TryGetEventTime(EventKind::TimedMissions)) {
        if (!ListsDailyMissions(*event))
            continue;
        const auto row = BMResource::GetEventListInfo(ToInt(EventForm::MISSION_FORM), event->EventListUID);
        // The first row found is kept. If three events lead to rows A, A and B, the second passes
        // quietly, since it shares the form, and the third is logged. An event without a row is
        // logged too.
        if (row && !form)
            form = row;
        else if (row != form || !row)
            Log::Warning("event {} finds no place for its daily missions", event->UID);
    }
    return form;
}

// There are gifts also without such an event.
DateTime EndOfDailyMissions()
{
    const auto form = DailyMissionForm();
    // The end is that of the last event in the list; without a form the greatest time stands for
    // no end.
    return form ? BMEvent::TryGetEventListUID(EventKind::TimedMissions, form->eventListUID).back()->tmEnd : DateTime::Greatest();
}

} // namespace

// What each day brings: the gifts of the daily attendance, and daily missions while an event sets them.
class PopupBoxAttendance : public PopupBoxBase {
public:
    ENUM_IN_CLASS(ESTATE, NONE = -1, ATTENDANCE = 0, DAILY_MISSION1 = 1)

    Link<Button> closeBtn;
    Link<Toggle> attendanceToggle;
    Link<AttendanceUI> attendanceObj;
    Link<SceneObject> attendanceAlarm;
    Link<Toggle> tabDummy; // copied for the missions
    Link<SceneObject> toggleBase, formBase;
    FIELDS_OF(PopupBoxBase, closeBtn, attendanceToggle, attendanceObj, attendanceAlarm, tabDummy, toggleBase, formBase)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        tabDummy->Object()->Show(false);
        attendanceToggle->OnPress().Subscribe(this, [this] { Select(ESTATE::ATTENDANCE); });
        if (const auto event = DailyMissionForm())
            AddMissions(event);
        // Without a mission form this choice still shows the attendance, because ShowSelected
        // falls back to it.
        Select(BMEvent::GetIsAttendanceAlram() ? ESTATE::ATTENDANCE : ESTATE::DAILY_MISSION1);

        KeepDrawn(
            this, [this] { attendanceAlarm->Show(BMEvent::GetIsAttendanceAlram()); }, GameServer::OnAttendanceRewardAck(),
            GameServer::OnCheckServerinfo()); // a new day may have come
        FollowEvents(this, PopupBoxArg::empty, EndOfDailyMissions);
    }

private:
    void AddMissions(const Ref<const EventList>& event)
    {
        missionToggle = tabDummy->Object()->Copy(toggleBase)->Get<Toggle>();
        missionToggle->Object()->Show(true);
        missionToggle->OnPress().Subscribe(this, [this] { Select(ESTATE::DAILY_MISSION1); });
        const auto face = missionToggle->Object()->Get<EventBoxTab>();
        face->initTab(*event);
        // Replies that come close together lead to one check of the missions. StartWith comes
        // after Debounce, so the badge gets its first value without waiting for a reply or for the
        // lull.
        GameServer::OnGetMissionRewardAck()
            .Merge(GameServer::OnCheckServerinfo()) // a new day may have come
            .Debounce(ReplyLull)
            .AsSignal()
            .StartWith()
            .Subscribe(this, [face] { face->SetAlram(BMMission::CheckDailyMissionAlram()); });

        BMResource::InstantiateEventFormObj(event->eventFormID).Subscribe(this, [this, event](Link<SceneObject> form) {
            // If the form can't be made, missionForm stays empty and the attendance page remains.
            if (!form)
                return;
            // Hidden until it is filled; ShowSelected then decides whether it appears.
            form->Show(false);
            form->SetParent(formBase);
            auto found = BMEvent::GatherMissions(BMEvent::TryGetEventListUID(EventKind::TimedMissions, event->eventListUID),
                                                 [](const MissionInfo&) { return true; });
            form->Get<EventFormUI>()->InitForm({.event = event, .tmEnd = found.endTime, .missions = std::move(found.missions)});
            // Set after InitForm, since a filled missionForm is what allows ShowSelected to show
            // the page.
            missionForm = form;
            ShowSelected();
        });
    }

    void Select(ESTATE choice)
    {
        // The choice is kept even if its form has yet to come, so that the callback in AddMissions
        // can honour it.
        state = choice;
        ShowSelected();
    }

    // Until the missions have come, the attendance stands in for them.
    void ShowSelected()
    {
        const bool showsMissions = state == ESTATE::DAILY_MISSION1 && missionForm;
        attendanceObj->Object()->Show(!showsMissions);
        attendanceToggle->SetOn(!showsMissions);
        ShowPart(missionForm, showsMissions);
        if (missionToggle)
            missionToggle->SetOn(showsMissions);
    }

    ESTATE state = ESTATE::ATTENDANCE;
    Link<Toggle> missionToggle;
    // Empty until the form has been loaded and filled.
    Link<SceneObject> missionForm;
};
COMPONENT(PopupBoxAttendance)
