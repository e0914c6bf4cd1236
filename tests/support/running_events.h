#pragma once

#include "base/records/events/br_event_info.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"

// Adds an event that has begun yesterday and ends tomorrow to those that the client knows of.
inline void RunEvent(std::int32_t kind, std::string first = {}, std::string second = {}, std::string third = {})
{
    const DateTime now = BMUserInfo::GetTime();
    BMEvent::vecEventInfo().push_back(Ref<BREventInfo>::Of(
        {.ID = kind, .tmStart = now.AddDays(-1), .tmEnd = now.AddDays(1), .Arg1 = first, .Arg2 = second, .Arg3 = third}));
}
