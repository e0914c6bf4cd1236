#include "data/rules/events/event_list.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "content/tables/row_search.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_arguments.h"
#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/core/managed.h"

namespace BMEvent {

namespace {

struct State {
    std::vector<Ref<BREventInfo>> vecEventInfo;
};
Managed<State> state;

// Event popups name in their first argument the devices that are to show them.
bool IsMeantForThisDevice(const BREventInfo& event)
{
    return event.ID != ToInt(EventKind::Notice) || AddressesThisDevice(ArgumentToInt(event.Arg1));
}

} // namespace

bool AddressesThisDevice(std::int32_t deviceType)
{
    return deviceType == -1 || deviceType == ToInt(OwnDeviceType);
}

std::vector<Ref<BREventInfo>>& vecEventInfo()
{
    return state->vecEventInfo;
}

bool IsInWindow(const BREventInfo& event, DateTime now)
{
    return event.tmStart < now && now < event.tmEnd;
}

std::vector<Ref<BREventInfo>> TryGetEventTime(EEVENT kind)
{
    return TryGetEventTime(ToInt(kind));
}

std::vector<Ref<BREventInfo>> TryGetEventTime(std::int32_t kind)
{
    // Rules ask for locks in their inner loops, and mostly there are none: the clock is read only when it matters.
    auto events = Filtered(state->vecEventInfo, [&](const BREventInfo& event) { return event.ID == kind; });
    if (events.empty())
        return events;

    const DateTime now = BMUserInfo::GetTime();
    std::erase_if(events, [&](const auto& event) { return !IsInWindow(*event, now) || !IsMeantForThisDevice(*event); });
    return events;
}

std::vector<Ref<BREventInfo>> TryGetEventListUID(EEVENT kind, std::int32_t eventListUID)
{
    return TryGetEventListUID(ToInt(kind), eventListUID);
}

std::vector<Ref<BREventInfo>> TryGetEventListUID(std::int32_t kind, std::int32_t eventListUID)
{
    return Filtered(TryGetEventTime(kind), [&](const BREventInfo& event) { return event.EventListUID == eventListUID; });
}

bool CheckEvent(EEVENT kind)
{
    return !TryGetEventTime(kind).empty();
}

} // namespace BMEvent
