#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

// The choice of nation and server group. Each is stored before it is published.
struct PBSelectServer : PopupBoxArg {
    OPENS(PopupBoxSelectServer)

    Subject<std::int32_t> subjectSelectNation;
    Subject<std::int32_t> subjectSelectServerGroup;
    Stream<> getServerInfo = Stream<>::Empty(); // a new list of groups has arrived
};
