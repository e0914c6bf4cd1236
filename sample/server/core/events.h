#pragma once

#include "base/records/events/br_event_info.h"
#include "engine/core/ref.h"

namespace Server {

// A row of the table "events". The cycle of four weeks gives it its start and end.
struct RepeatingEvent : BREventInfo {
    static constexpr std::int32_t CycleDays = 28;

    std::int32_t firstDay = 0; // 0 is a Monday
    std::int32_t days = CycleDays;
    std::int32_t everyDays = CycleDays;
    std::int32_t fromHour = 0; // of its first day
    std::int32_t toHour = 24;  // of its last

    FIELDS_OF(BREventInfo, firstDay, days, everyDays, fromHour, toHour)

    // Its run that is under way at that time, else the next.
    Ref<BREventInfo> RunAt(DateTime time) const;
    // The same for an account that has been there since then. What lasts for a week or more also lasts so long for a newcomer:
    // where one run follows the other, he begins the next one at once, and else the present one waits for him.
    Ref<BREventInfo> RunAt(DateTime time, DateTime since) const;
};

// For an account that has been there since then. With an entry of the calendar for each that names a row of the client's event
// list.
std::vector<Ref<BREventInfo>> EventsAt(DateTime time, DateTime since = {});

// The running list as a client is told of it: its notices have pictures in that language, which lie on the content server.
std::vector<Ref<BREventInfo>> EventsIn(std::int32_t language);

// The number of State()'s running cycle, by which missions and monsters of an event know its next run.
std::int32_t EventSeason();

} // namespace Server
