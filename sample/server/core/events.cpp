#include "sample/server/core/events.h"

#include "sample/server/core/calendar.h"
#include "sample/server/core/server_tables.h"

namespace Server {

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

std::vector<Ref<BREventInfo>> EventsAt(DateTime time)
{
    std::vector<Ref<BREventInfo>> events;
    for (const auto& row : ServerTable<RepeatingEvent>("events"))
        events.push_back(row->RunAt(time));
    return events;
}

std::int32_t EventSeason()
{
    return std::int32_t((PeriodStart(RepeatingEvent::CycleDays, Now()) - DateTime(2000, 1, 1)).TotalDays());
}

} // namespace Server
