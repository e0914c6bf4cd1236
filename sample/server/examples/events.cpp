/*
 * Builds arguments for the event popups and registers them at start-up. The news examples read the
 * notices the event list returns, while the bubble makes up an event around the current server
 * time.
 */
#include "framework/popup_args/events.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// Compared as text with an event's Arg5; a match keeps the event out of the combined news.
constexpr std::string_view Alone = "-1";
constexpr std::int32_t WardensTasks = 15;

Ref<PopupBoxArg> SpecialBox()
{
    const auto box = Ref<PBEventBox>::Make();
    box->mainContainerIcon = 1;
    box->calendarOff = true;
    return box;
}

Ref<PopupBoxArg> News()
{
    const auto news = Ref<PBEvent>::Make();
    // Needs at least one notice, and takes the first even if its Arg5 would keep it out of
    // AllNews.
    news->eventInfo = BMEvent::TryGetEventTime(EventKind::Notice).at(0);
    return news;
}

Ref<PopupBoxArg> AllNews()
{
    const auto news = Ref<PBEventCombined>::Make();
    for (const auto& event : BMEvent::TryGetEventTime(EventKind::Notice))
        if (event->Arg5 != Alone)
            news->listEvents.push_back(event);
    return news;
}

Ref<PopupBoxArg> Bubble()
{
    const auto bubble = Ref<PBEventInfo>::Make();
    // The span runs from two days ago to five days ahead, so the event is under way whenever the
    // example runs.
    bubble->eventInfo = {WardensTasks, BMUserInfo::GetTime().AddDays(-2), BMUserInfo::GetTime().AddDays(5)};
    bubble->position = {500, 300, 0};
    bubble->hasTab = true;
    return bubble;
}

// The lambda converts its result to Ref<PopupBoxArg> itself, because a lambda becomes the expected
// function pointer only if its return type matches exactly.
const Popups popups{
    {"PopupBoxEventBox"_popup, [] { return Ref<PopupBoxArg>(Ref<PBEventBox>::Make()); }},
    {"PopupBoxEventBox"_popup, SpecialBox, "special"},
    {"PopupboxEvent"_popup, News},
    {"PopupBoxEventCombined"_popup, AllNews},
    {"PopupboxEventInfo"_popup, Bubble},
};

} // namespace
} // namespace Examples
