/*
 * Shows one page out of many, with a toggle for each. The member state holds the chosen tab:
 * AddTab lets a toggle write it and a panel follow it, so toggles and panels need not know each
 * other. Start wires the tabs first, and then the Offer methods show or hide toggles and alarms by
 * what runs for the player. Those methods read the player's records and the event rows but leave
 * the chosen tab alone.
 */
#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_attendance_event.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/events.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/event_missions.h"
#include "data/rules/events/events.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/actions/day_refresh.h"
#include "framework/popups/popup_box_base.h"
#include "screens/events/attendance_event.h"
#include "screens/events/event_action_play_ui.h"
#include "screens/events/event_tabs.h"
#include "widgets/missions/mission_event_ui.h"

namespace {

// None unless it runs for the player and has rewards.
Ref<BRAttendanceEvent> RunningAttendance(UserCondition type)
{
    const auto record = BMUserInfo::GetAttendanceEventInfo(ToInt(type));
    const bool isOffered = record && BMUserInfo::IsAttendanceRunning(*record);
    // A record that runs but has no reward rows counts as none, so its tab would not open on an
    // empty page.
    return isOffered && !BMResource::GetAttendaceEventInfo(ToInt(type)).empty() ? record : nullptr;
}

// The number is compared with the mission's eventType, whatever the parameter is called. The first
// match in the Arg2 of an event ends the search.
bool HasTimedMissions(std::int32_t missionType)
{
    for (const auto& event : BMEvent::TryGetEventTime(EventKind::TimedMissions))
        for (const std::int32_t id : BMEvent::ArgumentToIDs(event->Arg2))
            if (BMMission::GetMissionInfo(id)->eventType == missionType)
                return true;
    return false;
}

// The filter lets every mission through, so this asks whether the events of that kind hold a
// mission at all. An event that runs without missions does not count.
bool HoldsMissionsOf(EEVENT kind)
{
    const auto isAny = [](const MissionInfo&) { return true; };
    return !BMEvent::GatherMissions(BMEvent::TryGetEventTime(kind), isAny).missions.empty();
}

} // namespace

// What runs for the player, on one page for each kind: attendances, points, trades and missions.
// Every toggle, panel and badge is optional.
class PopupBoxCBTActionEvent : public PopupBoxBase {
public:
    ENUM_IN_CLASS(ESTATE,
        ATTENDANCE = 0,
        BEGINNER_ATTENDANCE = 1,
        NORMAL_USER_ATTENDANCE = 2,
        RETURNEE_ATTENDANCE = 3,
        POINT_COLLECTION = 4,
        Celebration100 = 5,
        EVENT1 = 6,
        TRADE = 7,
        ZEVUZO_MISSION1 = 8,
        ZEVUZO_MISSION2 = 9,
        ATTENDANCE_EVENT2 = 10,
        ZEVUZO_MISSION3 = 11,
        ZEVUZO_MISSION4 = 12,
        BEGINNER_MISSION = 13,
        RETURNER_MISSION = 14,
        NORMAL_USER_MISSION = 15)

    Link<Button> closeBtn;
    Link<Toggle> attendanceToggle, beginnerAttendanceToggle, normalUserAttendanceToggle, returneeAttendanceToggle;
    Link<SceneObject> attendanceObj, attendanceAlarm, beginnerAlarm, normalUserAlarm, returneeAlarm;
    Link<EventAttendanceUI> beginnerAttendanceObject, normalUserAttendanceObject, returneeAttendanceObject;
    Link<Toggle> pointCollectionToggle, celebration100Toggle, event1Toggle, tradeEventToggle;
    Link<EventActionPlayUI> pointCollectionObject;
    Link<SceneObject> celebration100UI, event1Obj, tradeObj;
    Link<Toggle> missionEvent1Toggle, missionEvent2Toggle, missionEvent3Toggle, missionEvent4Toggle;
    Link<MissionEventUI> missionEventUI1, missionEventUI2, missionEventUI3, missionEventUI4;
    Link<Toggle> attendanceEvent2Toggle;
    Link<SceneObject> attendanceEvent2, attendanceEvent2Alarm;
    Link<Toggle> beginnerMissionEventToggle, returnnerMissionEventToggle, normalUserMissionEventToggle;
    Link<MissionEventUI2> beginnerMissionEventUI, returnnerMissionEventUI, normalUserMissionEventUI;
    FIELDS_OF(PopupBoxBase, closeBtn, attendanceToggle, beginnerAttendanceToggle, normalUserAttendanceToggle,
              returneeAttendanceToggle, attendanceObj, attendanceAlarm, beginnerAlarm, normalUserAlarm, returneeAlarm,
              beginnerAttendanceObject, normalUserAttendanceObject, returneeAttendanceObject, pointCollectionToggle,
              celebration100Toggle, event1Toggle, tradeEventToggle, pointCollectionObject, celebration100UI, event1Obj, tradeObj,
              missionEvent1Toggle, missionEvent2Toggle, missionEvent3Toggle, missionEvent4Toggle, missionEventUI1,
              missionEventUI2, missionEventUI3, missionEventUI4, attendanceEvent2Toggle, attendanceEvent2, attendanceEvent2Alarm,
              beginnerMissionEventToggle, returnnerMissionEventToggle, normalUserMissionEventToggle, beginnerMissionEventUI,
              returnnerMissionEventUI, normalUserMissionEventUI)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        WireTabs();
        OfferAttendances();
        OfferEvents();
        OfferMissions();
        // The lambda is needed because FirstEndOfEvents has a default argument, which is lost when
        // the function itself is passed.
        FollowEvents(this, PopupBoxArg::empty, [] { return FirstEndOfEvents(); });
    }

private:
    // A panel that is a component goes through ObjectOf, since AddTab deals in plain scene
    // objects. A tab whose value were used twice would show both its panels at once.
    void WireTabs()
    {
        using enum ESTATE;
        AddTab(ATTENDANCE, attendanceToggle, attendanceObj);
        AddTab(BEGINNER_ATTENDANCE, beginnerAttendanceToggle, ObjectOf(beginnerAttendanceObject));
        AddTab(NORMAL_USER_ATTENDANCE, normalUserAttendanceToggle, ObjectOf(normalUserAttendanceObject));
        AddTab(RETURNEE_ATTENDANCE, returneeAttendanceToggle, ObjectOf(returneeAttendanceObject));
        AddTab(POINT_COLLECTION, pointCollectionToggle, ObjectOf(pointCollectionObject));
        AddTab(Celebration100, celebration100Toggle, celebration100UI);
        AddTab(EVENT1, event1Toggle, event1Obj);
        AddTab(TRADE, tradeEventToggle, tradeObj);
        AddTab(ZEVUZO_MISSION1, missionEvent1Toggle, ObjectOf(missionEventUI1));
        AddTab(ZEVUZO_MISSION2, missionEvent2Toggle, ObjectOf(missionEventUI2));
        AddTab(ZEVUZO_MISSION3, missionEvent3Toggle, ObjectOf(missionEventUI3));
        AddTab(ZEVUZO_MISSION4, missionEvent4Toggle, ObjectOf(missionEventUI4));
        AddTab(ATTENDANCE_EVENT2, attendanceEvent2Toggle, attendanceEvent2);
        AddTab(BEGINNER_MISSION, beginnerMissionEventToggle, ObjectOf(beginnerMissionEventUI));
        AddTab(RETURNER_MISSION, returnnerMissionEventToggle, ObjectOf(returnnerMissionEventUI));
        AddTab(NORMAL_USER_MISSION, normalUserMissionEventToggle, ObjectOf(normalUserMissionEventUI));
    }

    // Either part may be missing: a toggle alone still changes the state, a panel alone still
    // follows it. When TRADE is chosen, the trade panel finds its own tab in the state and shows,
    // while the others find a different one and hide.
    void AddTab(ESTATE tab, Link<Toggle> toggle, Link<SceneObject> panel)
    {
        // Listens to switching on alone, so the toggle that goes off as another comes on does not
        // touch the state.
        if (toggle)
            toggle->OnSwitchedOn().Subscribe(this, [this, tab] { state.Set(tab); });
        if (panel)
            state.Subscribe(this, [tab, panel](ESTATE chosen) { panel->Show(chosen == tab); });
    }

    // An empty link must be caught here, before Object() is called on it.
    template<class Panel> static Link<SceneObject> ObjectOf(Link<Panel> panel)
    {
        return panel ? Link<SceneObject>(panel->Object()) : nullptr;
    }

    // The daily attendance has just its alarm set here; its toggle is left as it is. The three
    // attendances by kind of player share one loop, and the seven-day event is asked for by its
    // event kind.
    void OfferAttendances()
    {
        ShowPart(attendanceAlarm, BMEvent::GetIsAttendanceAlram());
        for (const auto& [toggle, panel, alarm] :
             {std::tuple(normalUserAttendanceToggle, normalUserAttendanceObject, normalUserAlarm),
              {beginnerAttendanceToggle, beginnerAttendanceObject, beginnerAlarm},
              {returneeAttendanceToggle, returneeAttendanceObject, returneeAlarm}}) {
            // The panel itself says which attendance it shows, through eventType. Without a panel
            // there is nothing to look up, and both toggle and alarm are hidden.
            const auto attendance = panel ? RunningAttendance(panel->eventType) : nullptr;
            ShowPart(toggle, bool(attendance));
            // The record is tested first, as HasUnclaimedDay is handed what it points to.
            ShowPart(alarm, attendance && BMEvent::HasUnclaimedDay(*attendance));
        }
        ShowPart(attendanceEvent2Toggle, BMEvent::CheckEvent(EventKind::SevenDays));
        ShowPart(attendanceEvent2Alarm, BMEvent::GetIsSevenDayEventAlram());
    }

    void OfferEvents()
    {
        // The panel carries the uid of its point event, so it is tested before it is read. The
        // toggle shows if the player has a record of that event.
        ShowPart(pointCollectionToggle, pointCollectionObject && BMUserInfo::GetActionEvent(pointCollectionObject->eventUID));
        ShowPart(tradeEventToggle, BMEvent::CheckEvent(EventKind::Trades));
    }

    // Two rules apply. The four numbered tabs ask for a mission of the type their panel names,
    // among the timed missions; the last three ask whether events of a fixed kind hold missions.
    void OfferMissions()
    {
        for (const auto& [toggle, panel] : {std::pair(missionEvent1Toggle, missionEventUI1),
                                            {missionEvent2Toggle, missionEventUI2},
                                            {missionEvent3Toggle, missionEventUI3},
                                            {missionEvent4Toggle, missionEventUI4}})
            ShowPart(toggle, panel && HasTimedMissions(panel->missionType));
        ShowPart(beginnerMissionEventToggle, HoldsMissionsOf(EventKind::BeginnerMissions));
        ShowPart(returnnerMissionEventToggle, HoldsMissionsOf(EventKind::ReturneeMissions));
        ShowPart(normalUserMissionEventToggle, HoldsMissionsOf(EventKind::RegularMissions));
    }

    // Starts on the attendance page and changes when a toggle is switched on.
    Reactive<ESTATE> state{ESTATE::ATTENDANCE};
};
COMPONENT(PopupBoxCBTActionEvent)
