#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// One event that the server runs.
struct BREventInfo {
    std::int64_t UID = -1;
    std::int32_t ID = -1; // an EEVENT
    std::int32_t EventListUID = -1;
    DateTime tmStart;
    DateTime tmEnd;
    std::string Arg1; // what the arguments mean depends on ID
    std::string Arg2;
    std::string Arg3;
    std::string Arg4;
    std::string Arg5;
    std::string Arg6;
    std::string Arg7;
    std::string Arg8;
    std::string Arg9;

    FIELDS(UID, ID, EventListUID, tmStart, tmEnd, Arg1, Arg2, Arg3, Arg4, Arg5, Arg6, Arg7, Arg8, Arg9)
};
