/*
 * Works out which tabs an event box shows, the box being named by its icon. Run goes through the
 * kinds of events in turn; each step takes the running events of its kind, reduces them to one
 * window for each tab, and lets Add look up the row for the form. The steps append to one shared
 * list, which is sorted by the rows' tabIndex at the end. FirstEndOfEvents gathers the same tabs
 * to find the earliest end.
 */
#include "screens/events/event_tabs.h"

#include "base/enums/rewards/eevent.h"
#include "base/enums/rewards/event_form.h"
#include "base/enums/rewards/mission_type.h"
#include "base/record_lists.h"
#include "base/records/events/br_attendance_event2.h"
#include "base/records/events/br_attendance_mission_event.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_mission_info.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/events.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/event_missions.h"
#include "data/rules/events/events.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/summons/summon_lists.h"
#include "framework/popups/popup_box_arg.h"

namespace {

using enum EventForm;
using Events = std::vector<Ref<BREventInfo>>;

constexpr auto MoveEvent = EEVENT::EVENT_ID_5013;
// Missions for beginners, for those who return and for all others.
constexpr std::array PersonalMissions{EventKind::BeginnerMissions, EventKind::ReturneeMissions, EventKind::RegularMissions};

// What the box has room for.
constexpr std::size_t MostMissionTabs = 7;
constexpr std::size_t MostTradeTabs = 4;
constexpr std::size_t MostMoveTabs = 4;
constexpr std::size_t DaysOfTheShortForm = 4;

EventCalendar WindowOf(const BREventInfo& event)
{
    return {event.EventListUID, event.tmStart, event.tmEnd};
}

// Whether it has anything to give, or to do.
bool HasContent(const BREventInfo& event)
{
    // What Arg1 means depends on the kind: a trade event for one, a points event for another.
    // Kinds not named here count by the missions they list. Moves and the welcome event pass here
    // and are checked again in AddMoves and AddAttendance.
    switch (static_cast<EEVENT>(event.ID)) {
    case EventKind::Trades: return bool(BMContents::GetSceneCardEventInfo(BMEvent::ArgumentToInt(event.Arg1)));
    case EventKind::PlayPoints: {
        const std::int32_t points = BMEvent::ArgumentToInt(event.Arg1);
        return !BMResource::GetEventCollectionReward(points).empty() || !BMResource::GetEventCollectionDefine(points).empty();
    }
    case MoveEvent:
    case EventKind::SevenDays:
    case EventKind::Welcome: return true;
    default: return !BMEvent::MissionIDsOf(event).empty();
    }
}

// The action value is compared as a popup's number only when the action type is 1.
bool Opens(const EventList& event, EPopupboxType popup)
{
    return event.buttonActionType == 1 && event.buttonActionValue == ToInt(popup);
}

class Gathering {
public:
    explicit Gathering(std::int32_t mainContainerIcon) : box(mainContainerIcon) {}

    std::vector<EventTab> Run()
    {
        AddTrades();
        AddMissions();
        AddPlayPoints();
        AddMoves();
        AddSevenDays();
        AddAttendance();
        // Of equal ones the later comes first.
        std::ranges::reverse(tabs);
        // Relies on SortBy keeping the order of equal ones: tabs A and B, added in that order with
        // one tabIndex, come out as B, A. The row can't be null here, since Add makes no tab
        // without one.
        SortBy(tabs, [](const EventTab& tab) { return tab.form.event->tabIndex; });
        return std::move(tabs);
    }

private:
    // The running events of that kind whose row puts them into this box.
    Events Running(EEVENT kind) const
    {
        Events events = BMEvent::TryGetEventTime(kind);
        std::erase_if(events, [this](const auto& event) {
            const auto row = BMResource::GetEventListInfo(event->EventListUID);
            const bool isSound = row && HasContent(*event);
            if (!isSound)
                Log::WarningOnce(fmt::format("event {} of kind {} names {}", event->UID, event->ID,
                                             row ? "nothing that there is" : "no row of the event list"));
            // Two reasons to drop an event: one that is unsound has been logged above, one that
            // belongs to another box goes silently. The first test also keeps a missing row from
            // being dereferenced.
            return !isSound || row->mainContainerIcon != box;
        });
        return events;
    }

    // One window for each uid, ascending.
    static std::map<std::int32_t, EventCalendar> ByListUID(const Events& events)
    {
        std::map<std::int32_t, EventCalendar> windows;
        // When several events have one uid, the last in the list overwrites the window of those
        // before it.
        for (const auto& event : events)
            windows[event->EventListUID] = WindowOf(*event);
        return windows;
    }

    // Of events that share one tab, the one with the greatest uid; of equal ones the first.
    std::optional<EventCalendar> Latest(EEVENT kind) const
    {
        // Kept in a variable because the iterator below points into it.
        const Events events = Running(kind);
        const auto latest = std::ranges::max_element(events, {}, &BREventInfo::EventListUID);
        return latest == events.end() ? std::nullopt : std::optional(WindowOf(**latest));
    }

    // None when the event has no such form.
    EventTab* Add(EventForm form, const EventCalendar& window)
    {
        // Running found a row by the uid alone; here it must also be one for this form, so the
        // lookup can still fail.
        const auto row = BMResource::GetEventListInfo(ToInt(form), window.eventListUID);
        if (!row) {
            Log::WarningOnce(fmt::format("event list {} has no row of the form {}", window.eventListUID, form));
            return nullptr;
        }
        // The pointer leads into the vector and holds only until the next tab is added, so callers
        // finish with it before they call Add again.
        return &tabs.emplace_back(EventTab{.window = window, .form = {.event = row, .tmEnd = window.tmEnd}});
    }

    static bool HasRoom(std::size_t place, std::size_t most, std::int32_t eventListUID)
    {
        // Places count from zero: with room for four, places 0 to 3 pass and place 4 is logged and
        // refused.
        if (place < most)
            return true;
        Log::WarningOnce(fmt::format("the event box has no room for event list {}", eventListUID));
        return false;
    }

    void AddTrades()
    {
        std::size_t place = 0;
        // A place is used up only when Add has made a tab, so an event without a row for the form
        // takes no room from the next.
        for (const auto& [uid, window] : ByListUID(Running(EventKind::Trades)))
            if (HasRoom(place, MostTradeTabs, uid) && Add(TRADE_FORM, window))
                ++place;
    }

    // Timed missions are shown unless they are daily ones, which have a popup of their own; personal ones while one is left.
    void AddMissions()
    {
        AddMissions(EventKind::TimedMissions,
                    [](std::int32_t id) { return BMMission::GetMissionInfo(id)->missionType != MissionType::DailyMission; });
        for (const EEVENT kind : PersonalMissions)
            AddMissions(kind, [](std::int32_t id) {
                // A mission that the player has no record of doesn't count as one that is left.
                const auto mission = BMUserInfo::GetMission(id);
                return mission && !mission->IsReceived;
            });
    }

    void AddMissions(EEVENT kind, bool (*isWorthATab)(std::int32_t missionID))
    {
        // Holds the uids that have a tab from this call, while missionTabs runs on across the
        // kinds: the limit of seven is for all mission tabs together.
        std::vector<std::int32_t> shown;
        const Events running = Running(kind);
        for (const auto& event : running) {
            const auto ids = BMEvent::MissionIDsOf(*event);
            // The order matters: an event whose row already has a tab is passed over before
            // HasRoom could warn about it. If two events share a row and only the second has a
            // mission worth a tab, the first is skipped here, and the second opens the tab for
            // both.
            if (std::ranges::none_of(ids, isWorthATab) || std::ranges::count(shown, event->EventListUID) ||
                !HasRoom(missionTabs, MostMissionTabs, event->EventListUID))
                continue;

            // Events with one row share its tab.
            const Events together =
                Filtered(running, [&](const BREventInfo& other) { return other.EventListUID == event->EventListUID; });
            // The window, which the calendar uses, is that of the last event in the group; the
            // form's own end is replaced below by the one found with the missions.
            EventTab* tab = Add(MISSION_FORM, WindowOf(*together.back()));
            if (!tab)
                continue;
            // A timed event that has earned its tab lets all its missions through this filter,
            // daily ones too. The personal kinds keep only those of the type MissionEvent.
            const auto found = BMEvent::GatherMissions(together, [kind](const MissionInfo& info) {
                return kind == EventKind::TimedMissions || info.missionType == MissionType::MissionEvent;
            });
            tab->form.missions = found.missions;
            tab->form.tmEnd = found.endTime;
            shown.push_back(event->EventListUID);
            ++missionTabs;
        }
    }

    void AddPlayPoints()
    {
        // However many of these events run, they get a single tab.
        if (const auto window = Latest(EventKind::PlayPoints))
            Add(PLAY_POINT_FORM, *window);
    }

    void AddMoves()
    {
        std::size_t place = 0;
        for (auto& [uid, window] : ByListUID(Running(MoveEvent))) {
            // The place moves on for each uid, even if the checks below give it no tab, unlike in
            // AddTrades.
            if (!HasRoom(place++, MostMoveTabs, uid))
                continue;
            // The same lookup as in Add, made earlier because the row decides whether this is the
            // fiesta. If Add returns a tab, this row exists too, which the last line of the loop
            // needs.
            const auto row = BMResource::GetEventListInfo(ToInt(MOVE_FORM), uid);
            const bool isFiesta = row && Opens(*row, "PopupboxFiestaEvent"_popup);
            // The fiesta is left out while the player's own time for it isn't running; its record
            // is dereferenced further down.
            if (isFiesta && !BMUserInfo::CheckAttendanceEventTime())
                continue;

            EventTab* tab = Add(MOVE_FORM, window);
            if (!tab)
                continue;
            if (isFiesta) { // which begins and ends with the player's own attendance
                const auto& fiesta = BMUserInfo::State().AttendanceMissionEvent;
                // Both ends are replaced, the window's for the calendar and the form's for its
                // countdown, so that they agree.
                tab->window = {uid, fiesta->tmStartEvent, fiesta->tmEndEvent};
                tab->form.tmEnd = fiesta->tmEndEvent;
            }
            // Moves to the combined event popup get a tab but stay out of the calendar.
            tab->isInCalendar = row->buttonActionValue != ToInt("PopupBoxEventCombined"_popup);
        }
    }

    // The player's own visits begin and end it.
    void AddSevenDays()
    {
        // Tells only that the event is running and which uid it has; the dates come from the
        // player's record.
        const auto event = Latest(EventKind::SevenDays);
        if (!event)
            return;
        const auto own = BMUserInfo::GetAttendanceEvent2Info();
        // The function itself is stored, not its result, so the alarm can be asked for again after
        // a claim without gathering the tabs anew.
        if (EventTab* tab = Add(SEVEN_DAY_ATTENDANCE_FORM, {event->eventListUID, own->tmStartEvent, own->tmEndEvent}))
            tab->hasAlarm = BMEvent::GetIsSevenDayEventAlram;
    }

    // The form depends on what kind of player this is, and so does its row.
    void AddAttendance()
    {
        const auto event = Latest(EventKind::Welcome);
        const auto own = BMUserInfo::GetAttendanceEventType();
        // Both are needed: the running event gives the uid, the player's record the type and the
        // dates.
        if (!event || !own)
            return;
        const std::int32_t type = ToInt(own->type);
        // Up to four days of gifts take the short form; five or more take the long one.
        const bool isShort = BMResource::GetAttendaceEventInfo(type).size() <= DaysOfTheShortForm;
        // Each kind of player has a row of its own, at the event's uid plus the type: uid 100 and
        // type 2 lead to row 102. The window carries this sum as well, so whoever looks up the
        // tab's row by its uid finds the one for this player.
        EventTab* tab = Add(isShort ? FORE_DAY_ATTENDANCE_FORM : SEVEN_DAY_ATTENDANCE_FORM2,
                            {event->eventListUID + type, own->tmStart, own->tmEnd});
        if (!tab)
            return;
        // The form hands this to ShowWelcome, which finds the player's record by it.
        tab->form.userType = own->type;
        tab->hasAlarm = BMEvent::GetIsForeDayEventAlram;
    }

    std::int32_t box;
    std::size_t missionTabs = 0;
    std::vector<EventTab> tabs;
};

} // namespace

std::vector<EventTab> GatherEventTabs(std::int32_t mainContainerIcon)
{
    return Gathering(mainContainerIcon).Run();
}

std::optional<DateTime> FirstEndOfEvents(std::int32_t mainContainerIcon)
{
    std::optional<DateTime> first;
    // The first tab is compared with itself, which gives the minimum its start; without tabs the
    // result stays empty. Windows are compared, not the forms' ends, which can differ for mission
    // tabs.
    for (const auto& tab : GatherEventTabs(mainContainerIcon))
        first = std::min(first.value_or(tab.window.tmEnd), tab.window.tmEnd);
    return first;
}
