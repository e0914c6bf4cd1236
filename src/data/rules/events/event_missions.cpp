/*
 * Collects the missions that events list and the player holds. MissionIDsOf picks the argument
 * that carries the ids, and GatherMissions walks events and ids in order, keeping those the
 * caller's test accepts.
 */
#include "data/rules/events/event_missions.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/missions.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"

namespace BMEvent {

std::vector<std::int32_t> MissionIDsOf(const BREventInfo& event)
{
    // The argument that holds the ids depends on the kind of event; other kinds give no missions.
    if (event.ID == ToInt(EventKind::BeginnerMissions) || event.ID == ToInt(EventKind::RegularMissions))
        return ArgumentToIDs(event.Arg1);
    if (event.ID == ToInt(EventKind::ReturneeMissions) || event.ID == ToInt(EventKind::TimedMissions))
        return ArgumentToIDs(event.Arg2);
    return {};
}

EventMissions GatherMissions(const std::vector<Ref<BREventInfo>>& events, const std::function<bool(const MissionInfo&)>& isWanted)
{
    EventMissions found{.endTime = BMUserInfo::GetTime()};
    for (const auto& event : events) {
        for (const std::int32_t id : MissionIDsOf(*event)) {
            const auto record = BMUserInfo::GetMission(id);
            // The record is tested first, so mission info is looked up only for missions the
            // player holds.
            if (!record || !isWanted(*BMMission::GetMissionInfo(id)))
                continue;
            found.missions.push_back(record);
            // Each accepted mission overwrites the time, so the last contributing event in list
            // order decides, even if an earlier one ends later.
            found.endTime = event->tmEnd;
        }
    }
    return found;
}

} // namespace BMEvent
