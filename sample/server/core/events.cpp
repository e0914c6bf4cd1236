#include "sample/server/core/events.h"

#include "base/enums/rewards/eevent.h"
#include "base/record_lists.h"
#include "base/records/events/br_attendance_event2.h"
#include "base/settings.h"
#include "content/texts/language.h"
#include "data/player/offers/events.h"
#include "data/rules/events/event_list.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/server_tables.h"

namespace Server {

namespace {

constexpr std::int32_t NewcomersDays = 7;
constexpr std::int64_t FirstAnnouncement = 1'000'000'000; // added to the uid of the event that it announces

// The entry of the players' calendar for an event that has a place in their event list.
Ref<BREventInfo> Announcement(const BREventInfo& event, DateTime end, DateTime time)
{
    const auto entry = Ref<BREventInfo>::Make();
    entry->UID = FirstAnnouncement + event.UID;
    entry->ID = ToInt(EventKind::Announcement);
    entry->tmStart = time.Date().AddDays(-1);
    entry->tmEnd = time.Date().AddDays(RepeatingEvent::CycleDays);
    entry->Arg1 = event.tmStart.ToString();
    entry->Arg2 = end.ToString();
    entry->Arg3 = std::to_string(event.EventListUID);
    return entry;
}

// For an event that begins and ends with the player's own visits. Its place in the event list may hang on his kind.
void AnnounceOwnDays(std::vector<Ref<BREventInfo>>& events, EEVENT kind, DateTime start, DateTime end, std::int32_t place = 0)
{
    const auto running = BMEvent::TryGetEventTime(kind);
    const auto entry = running.empty() ? nullptr : FindBy(events, &BREventInfo::UID, FirstAnnouncement + running.front()->UID);
    if (!entry)
        return;
    const auto own = entry.Clone();
    own->Arg1 = start.ToString();
    own->Arg2 = end.ToString();
    own->Arg3 = std::to_string(running.front()->EventListUID + place);
    ReplaceOrAppend(events, own, &BREventInfo::UID);
}

} // namespace

Ref<BREventInfo> RepeatingEvent::RunAt(DateTime time) const
{
    // The run of the cycle before may reach into this one.
    DateTime start = PeriodStart(CycleDays, time).AddDays(firstDay - CycleDays);
    while (start.AddDays(days) <= time)
        start = start.AddDays(everyDays);

    const auto run = Ref<BREventInfo>::Make(static_cast<const BREventInfo&>(*this));
    run->tmStart = start.AddHours(fromHour);
    run->tmEnd = start.AddDays(days - 1).AddHours(toHour);
    return run;
}

Ref<BREventInfo> RepeatingEvent::RunAt(DateTime time, DateTime since) const
{
    const DateTime firstWeekEnds = since.Date().AddDays(NewcomersDays);
    const auto first = RunAt(since);
    if (days < NewcomersDays || since < first->tmStart || first->tmEnd >= firstWeekEnds)
        return RunAt(time);

    const bool isEndless = days == everyDays;
    const auto run = RunAt(isEndless ? std::max(time, first->tmEnd) : time);
    if (isEndless && run->tmStart == first->tmEnd)
        run->tmStart = since.Date();
    if (isEndless || time >= firstWeekEnds)
        return run;
    first->tmEnd = firstWeekEnds;
    return first;
}

std::vector<Ref<BREventInfo>> EventsAt(DateTime time, DateTime since)
{
    std::vector<Ref<BREventInfo>> events;
    std::set<std::int32_t> announced; // several events may share a place in the list
    const DateTime nextSunday = time.Date().AddDays(7 - time.DayOfWeek());
    for (const auto& row : ServerTable<RepeatingEvent>("events")) {
        const auto run = row->RunAt(time, since);
        events.push_back(run);
        if (row->EventListUID == -1 || !announced.insert(row->EventListUID).second)
            continue;
        // What ends in this week, and begins anew at once, goes on there.
        const auto next = row->RunAt(run->tmEnd);
        const bool goesOn = run->tmEnd < nextSunday && next->tmStart == run->tmEnd;
        events.push_back(Announcement(*run, goesOn ? next->tmEnd : run->tmEnd, time));
        if (next->tmStart > run->tmEnd && next->tmStart < nextSunday) // it begins again within this week
            events.push_back(Announcement(*next, next->tmEnd, time));
    }
    return events;
}

std::vector<Ref<BREventInfo>> EventsIn(std::int32_t language)
{
    const std::string& host = Settings::Current().contentHost;
    auto events = BMEvent::vecEventInfo();
    if (const auto welcome = BMUserInfo::GetAttendanceEventType())
        AnnounceOwnDays(events, EventKind::Welcome, welcome->tmStart, welcome->tmEnd, ToInt(welcome->type));
    const auto sevenDays = BMUserInfo::GetAttendanceEvent2Info();
    AnnounceOwnDays(events, EventKind::SevenDays, sevenDays->tmStartEvent, sevenDays->tmEndEvent);
    for (auto& event : events) {
        if (event->ID != ToInt(EventKind::Notice))
            continue;
        event = Ref<BREventInfo>::Make(*event);
        event->Arg2 = host + event->Arg2 + EnumName(static_cast<Language>(language)) + ".png";
        if (event->Arg3.starts_with('/'))
            event->Arg3 = host + event->Arg3;
    }
    return events;
}

std::int32_t EventSeason()
{
    const auto run = RepeatingEvent().RunAt(Now(), State().RegDate);
    return std::int32_t((run->tmEnd.AddDays(-RepeatingEvent::CycleDays) - DateTime(2000, 1, 1)).TotalDays());
}

} // namespace Server
