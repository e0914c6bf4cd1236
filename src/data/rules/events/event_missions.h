#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BREventInfo;
struct BRMissionInfo;
struct MissionInfo;

// The missions that events set.
namespace BMEvent {

// The missions that an event lists.
std::vector<std::int32_t> MissionIDsOf(const BREventInfo& event);

struct EventMissions {
    std::vector<Ref<BRMissionInfo>> missions; // as the events list them, repeats included
    DateTime endTime;                         // of the last event that gave one; else now
};

// The listed missions that the player holds and that `isWanted` accepts.
EventMissions GatherMissions(const std::vector<Ref<BREventInfo>>& events,
                             const std::function<bool(const MissionInfo&)>& isWanted);

} // namespace BMEvent
